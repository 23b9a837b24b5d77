// Brings a finished picture to the screen or into a texture, whatever their size.
#pragma depth off
#pragma value Texture _MainTex
#pragma value Texture _BloomTex
#pragma value Float _Bloom = 0
#pragma value Color _Vignette = 0 0 0 0
#pragma value Float _KeepsOpacity = 0

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 color = texture(_MainTex, v_Uv);
    if (_Bloom > 0.0) color.rgb += texture(_BloomTex, v_Uv).rgb * _Bloom;
    if (_Vignette.a > 0.0) {
        vec2 away = (v_Uv - 0.5) * (v_Uv - 0.5) * 2.0;
        color.rgb = mix(color.rgb, _Vignette.rgb * color.rgb, smoothstep(0.25, 1.1, away.x + away.y) * _Vignette.a);
    }
    // A little noise, or wide soft gradients such as the sky would show their steps.
    color.rgb += (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0;
    // Textures hold colours that aren't multiplied with their opacity.
    if (_KeepsOpacity > 0.0 && color.a > 0.0) color.rgb /= color.a;
    o_Color = vec4(color.rgb, _KeepsOpacity > 0.0 ? color.a : 1.0);
}
#endif

// A picture out of focus: the snapshot behind windows, the raid map under its dialogues.
#pragma blending Transparent
#pragma sides both
#pragma value Color _Color = 1 1 1 1
#pragma value Texture _MainTex
#pragma value Float _BlurSize = 1
#pragma value Float _Strength = 1

#ifdef VERTEX
void main() { Finish(a_Position); }
#endif

#ifdef FRAGMENT
void main() {
    // Even spread on a disc, in hundredths of the picture's height. Each pixel turns it by another angle, or all that is
    // bright gets rings.
    float turn = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) * 6.2831853;
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 reach = vec2(size.y / size.x, 1.0) * _BlurSize * _Strength * 0.01;
    vec4 sum = texture(_MainTex, v_Uv);
    const int Count = 32;
    for (int i = 0; i < Count; ++i) {
        float angle = float(i) * 2.3999632 + turn;
        sum += texture(_MainTex, v_Uv + vec2(cos(angle), sin(angle)) * sqrt((float(i) + 0.5) / float(Count)) * reach);
    }
    o_Color = sum / float(Count + 1) * _Color * v_Color;
}
#endif

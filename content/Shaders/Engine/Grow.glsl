// Double the size, softly, added to what is there.
#pragma blending Additive
#pragma sides both
#pragma value Texture _MainTex
#pragma value Vector _TexelSize

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec2 t = _TexelSize.xy;
    vec4 sum = texture(_MainTex, v_Uv + vec2(-2, 0) * t) + texture(_MainTex, v_Uv + vec2(2, 0) * t);
    sum += texture(_MainTex, v_Uv + vec2(0, -2) * t) + texture(_MainTex, v_Uv + vec2(0, 2) * t);
    sum += 2.0 * (texture(_MainTex, v_Uv + vec2(-1, 1) * t) + texture(_MainTex, v_Uv + vec2(1, 1) * t));
    sum += 2.0 * (texture(_MainTex, v_Uv + vec2(-1, -1) * t) + texture(_MainTex, v_Uv + vec2(1, -1) * t));
    o_Color = vec4(sum.rgb / 12.0, 1.0);
}
#endif

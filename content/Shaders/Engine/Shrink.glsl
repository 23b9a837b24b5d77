// Half the size, softly.
#pragma depth off
#pragma value Texture _MainTex
#pragma value Vector _TexelSize

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 sum = texture(_MainTex, v_Uv) * 4.0;
    sum += texture(_MainTex, v_Uv + _TexelSize.xy) + texture(_MainTex, v_Uv - _TexelSize.xy);
    sum += texture(_MainTex, v_Uv + _TexelSize.xy * vec2(1, -1)) + texture(_MainTex, v_Uv + _TexelSize.xy * vec2(-1, 1));
    o_Color = sum / 8.0;
}
#endif

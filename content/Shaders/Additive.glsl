// What only adds light: sparks, beams, glows.
#pragma blending Additive
#pragma sides both
#pragma value Color _Color = 1 1 1 1 each
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0

#ifdef VERTEX
void main() { Finish(ToWorld(a_Position)); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 color = v_Color * _Color * texture(_MainTex, v_Uv * _MainTex_ST.xy + _MainTex_ST.zw);
    o_Color = vec4(color.rgb, color.a * (1.0 - FogAt(v_World)));
}
#endif

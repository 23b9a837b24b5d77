// A shimmering surface: beams, shields, portals. The second picture shifts the first.
#pragma blending Additive
#pragma sides both
#pragma value Color _Color = 1 1 1 1 each
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0
#pragma value Texture _DistortTex
#pragma value Vector _DistortTex_ST = 1 1 0 0
#pragma value Float _DistortStrength = 0.08

#ifdef VERTEX
void main() { Finish(ToWorld(a_Position)); }
#endif

#ifdef FRAGMENT
void main() {
    vec2 shift = texture(_DistortTex, v_Uv * _DistortTex_ST.xy + _DistortTex_ST.zw).rg - 0.5;
    vec2 uv = v_Uv * _MainTex_ST.xy + _MainTex_ST.zw + shift * _DistortStrength;
    vec4 color = v_Color * _Color * texture(_MainTex, uv);
    o_Color = vec4(color.rgb, color.a * (1.0 - FogAt(v_World)));
}
#endif

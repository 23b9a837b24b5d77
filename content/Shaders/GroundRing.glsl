// A ring on the ground whose picture runs around it.
#pragma blending Transparent
#pragma sides both
#pragma value Color _Color = 1 1 1 1 each
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0
#pragma value Vector _MainTex_SC = 0 0 0 0

#ifdef VERTEX
void main() { Finish(ToWorld(a_Position)); }
#endif

#ifdef FRAGMENT
void main() {
    vec2 uv = v_Uv * _MainTex_ST.xy + _MainTex_ST.zw + _MainTex_SC.xy * u_Camera.w;
    vec4 color = v_Color * _Color * texture(_MainTex, uv);
    o_Color = vec4(InFog(color.rgb, v_World), color.a);
}
#endif

// Solid things with a light of their own.
#pragma shadows off
#pragma value Color _Color = 1 1 1 1 each
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0

#ifdef VERTEX
void main() { Finish(ToWorld(a_Position)); }
#endif

#ifdef FRAGMENT
void main() {
    vec3 color = v_Color.rgb * _Color.rgb * texture(_MainTex, v_Uv * _MainTex_ST.xy + _MainTex_ST.zw).rgb;
    o_Color = vec4(InFog(color, v_World), 1.0);
}
#endif

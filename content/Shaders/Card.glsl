// A shine that runs over a card from time to time, also in a pause.
#pragma blending Transparent
#pragma sides both
#pragma value Color _Color = 1 1 1 1
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0
#pragma value Color _ShineColor = 1 0.95 0.8 0.55
#pragma value Float _ShineSeconds = 2.6

#ifdef VERTEX
void main() { Finish(a_Position); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 color = v_Color * _Color * texture(_MainTex, v_Uv * _MainTex_ST.xy + _MainTex_ST.zw);
    float place = mod(u_CameraForward.w / _ShineSeconds, 1.0) * 4.0 - 0.5;
    float away = abs(v_Uv.x + v_Uv.y * 0.35 - place);
    color.rgb += _ShineColor.rgb * _ShineColor.a * smoothstep(0.16, 0.0, away);
    o_Color = color;
}
#endif

// A ring on the ground. Its picture stands there _MainTex_ST.x times, and _MainTex_SC.x of them pass by in a second.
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
    // The turn is counted in rounds: when the number of segments changes, they slide no farther than that.
    float round = fract(_MainTex_SC.x / max(_MainTex_ST.x, 0.001) * u_Camera.w);
    vec2 uv = vec2(v_Uv.x + round, v_Uv.y) * _MainTex_ST.xy + _MainTex_ST.zw;
    vec4 segment = textureGrad(_MainTex, vec2(fract(uv.x), uv.y), dFdx(uv), dFdy(uv));
    vec4 color = v_Color * _Color * segment;
    o_Color = vec4(InFog(color.rgb, v_World), color.a);
}
#endif

// Flat pictures in window pixels or in the scene, as they are: no light, no fog.
#pragma blending Transparent
#pragma sides both
#pragma value Color _Color = 1 1 1 1
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0

#ifdef VERTEX
void main() { Finish(a_Position); }
#endif

#ifdef FRAGMENT
void main() { o_Color = v_Color * _Color * texture(_MainTex, v_Uv * _MainTex_ST.xy + _MainTex_ST.zw); }
#endif

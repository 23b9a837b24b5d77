// A gradient from the zenith to the ground, warm around the sun.
#pragma depth off
#pragma sides both
#pragma shadows off
#pragma value Color _TopColor = 0.36 0.55 0.78 1
#pragma value Color _HorizonColor = 0.96 0.84 0.66 1
#pragma value Color _GroundColor = 0.58 0.53 0.5 1
#pragma value Color _SunColor = 1 0.86 0.58 1
#pragma value Float _SunSize = 0.035
#pragma value Float _Haze = 0.45

#ifdef VERTEX
void main() { CoverPicture(1.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec3 direction = normalize(v_World - u_Camera.xyz);
    float height = direction.y;
    vec3 color = height > 0.0 ? mix(_HorizonColor.rgb, _TopColor.rgb, pow(height, _Haze))
                              : mix(_HorizonColor.rgb, _GroundColor.rgb, smoothstep(0.03, 0.6, -height));
    float toSun = max(dot(direction, u_ToSun.xyz), 0.0);
    color = mix(color, _SunColor.rgb, 0.35 * pow(toSun, 6.0) + 0.25 * pow(toSun, 40.0));
    color += _SunColor.rgb * smoothstep(cos(_SunSize), cos(_SunSize * 0.8), toSun) * step(0.0, height);
    o_Color = vec4(color, 1.0);
}
#endif

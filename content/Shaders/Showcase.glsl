// Units on display: lit like the world, with a polish and a rim of light that the world's things don't have.
#pragma keyword _NORMALMAP
#pragma keyword _SPECGLOSSMAP
#pragma keyword _METALLICGLOSSMAP
#pragma keyword _EMISSION
#pragma value Color _BaseColor = 1 1 1 1 each
#pragma value Color _EmissionColor = 0 0 0 1 each
#pragma value Texture _BaseMap
#pragma value Color _FresnelColor = 1 0.85 0.6 1
#pragma value Texture _NormalMap
#pragma value Float _NormalScale = 1
#pragma value Color _SpecColor = 0.3 0.3 0.3 1
#pragma value Texture _SpecGlossMap
#pragma value Texture _MetallicGlossMap
#pragma value Float _SpecularSmoothness = 0.5
#pragma value Float _Smoothness = 0.5

#ifdef VERTEX
void main() { Finish(ToWorld(a_Position)); }
#endif

#ifdef FRAGMENT
vec3 Normal() {
    vec3 normal = normalize(v_Normal);
#ifdef _NORMALMAP
    // Without tangents in the mesh: how the picture lies on the surface follows from the neighbouring pixels.
    vec3 across = dFdx(v_World);
    vec3 along = dFdy(v_World);
    vec2 uvAcross = dFdx(v_Uv);
    vec2 uvAlong = dFdy(v_Uv);
    vec3 right = across * uvAlong.y - along * uvAcross.y;
    vec3 up = along * uvAcross.x - across * uvAlong.x;
    float size = max(dot(right, right), dot(up, up));
    vec3 bump = texture(_NormalMap, v_Uv).rgb * 2.0 - 1.0;
    if (size > 0.0) normal = normalize(normal * bump.z + (right * bump.x + up * bump.y) * _NormalScale * inversesqrt(size));
#endif
    return normal;
}

void main() {
    vec3 base = v_Color.rgb * _BaseColor.rgb * texture(_BaseMap, v_Uv).rgb;
    vec3 normal = Normal();
    vec3 toCamera = normalize(u_Camera.xyz - v_World);
    vec3 shine = ToLinear(_SpecColor.rgb);
    float smoothness = max(_Smoothness, _SpecularSmoothness);
#ifdef _SPECGLOSSMAP
    vec4 gloss = texture(_SpecGlossMap, v_Uv);
    shine *= gloss.rgb;
    smoothness *= gloss.a;
#endif
#ifdef _METALLICGLOSSMAP
    vec4 metal = texture(_MetallicGlossMap, v_Uv);
    shine = mix(shine, ToLinear(base), metal.r);
    smoothness *= metal.a;
#endif
    float power = exp2(1.0 + 9.0 * smoothness);
    float facing = max(dot(normal, normalize(u_ToSun.xyz + toCamera)), 0.0);
    vec3 light = ToLinear(base) * LightAt(v_World, normal, true);
    light += shine * u_SunLight.rgb * pow(facing, power) * (power + 2.0) * 0.1 * step(0.0, dot(normal, u_ToSun.xyz));
    vec3 color = ToScreen(light);
    color += _FresnelColor.rgb * _FresnelColor.a * pow(1.0 - max(dot(normal, toCamera), 0.0), 3.0);
#ifdef _EMISSION
    color += _EmissionColor.rgb;
#endif
    o_Color = vec4(InFog(color, v_World), 1.0);
}
#endif

// Stands before the text of every shader. VERTEX or FRAGMENT says which half is being compiled. The values that the
// shader names in its first lines, and its keywords, are declared after this text.
//
// Colours are those of the screen throughout, so that half transparent means half for the eye; only light is reckoned in
// linear values, between ToLinear and ToScreen. Above 1 they make the bloom.

layout(std140) uniform Picture {
    mat4 u_WorldToPicture;
    mat4 u_PictureToWorld;
    mat4 u_WorldToShadow;
    vec4 u_Camera;        // position; w: game time in seconds
    vec4 u_CameraForward; // w: unscaled time
    vec4 u_PictureSize;   // pixels; z, w: one divided by them
    vec4 u_Depth;         // near, far
    vec4 u_ToSun;         // direction; w: strength of the shadows
    vec4 u_SunLight;      // linear; w: 1 if there are shadows
    vec4 u_SkyLight;      // linear, from above
    vec4 u_GroundLight;   // linear, from below
    vec4 u_FogColor;      // w: 0 none, 1 linear, 2 exponential, 3 exponential squared
    vec4 u_Fog;           // start, end, density, offset
    vec4 u_Shadow;        // size of a texel in the map and in the world, distance at which they end
};
uniform highp sampler2DShadow u_ShadowMap;

vec3 ToLinear(vec3 screen) { return pow(max(screen, 0.0), vec3(2.2)); }
vec3 ToScreen(vec3 linear) { return pow(max(linear, 0.0), vec3(1.0 / 2.2)); }
float Grey(vec3 color) { return dot(color, vec3(0.299, 0.587, 0.114)); }

#ifdef VERTEX
layout(location = 0) in vec3 a_Position;
layout(location = 1) in vec4 a_Normal;
layout(location = 2) in vec4 a_Color;
layout(location = 3) in vec2 a_Uv;
layout(location = 4) in vec4 a_Row0;  // from the object to the world
layout(location = 5) in vec4 a_Row1;
layout(location = 6) in vec4 a_Row2;

invariant gl_Position;
out vec3 v_World;
out vec3 v_Normal;
out vec4 v_Color;
out vec2 v_Uv;

vec3 ToWorld(vec3 local) {
    vec4 point = vec4(local, 1.0);
    return vec3(dot(a_Row0, point), dot(a_Row1, point), dot(a_Row2, point));
}

vec3 NormalToWorld(vec3 normal) {
    // The matrix of the cofactors: right for uneven scales, and it leaves mirrored ones facing outwards.
    vec3 x = cross(a_Row1.xyz, a_Row2.xyz);
    vec3 y = cross(a_Row2.xyz, a_Row0.xyz);
    vec3 z = cross(a_Row0.xyz, a_Row1.xyz);
    vec3 turned = vec3(dot(x, normal), dot(y, normal), dot(z, normal));
    return normalize(turned * sign(dot(a_Row0.xyz, x)) + vec3(0.0, 1e-12, 0.0));
}

void PassObjectValues();  // comes after the declarations

/// The usual end of a vertex: places it and hands on everything that fragments use.
void Finish(vec3 world) {
    PassObjectValues();
    v_World = world;
    v_Normal = NormalToWorld(a_Normal.xyz);
    v_Color = a_Color;
    v_Uv = a_Uv;
    gl_Position = u_WorldToPicture * vec4(world, 1.0);
}

/// For passes that go once over the whole picture: three vertices without data make one triangle around it.
void CoverPicture(float depth) {
    vec2 corner = vec2(float(gl_VertexID % 2) * 4.0, float(gl_VertexID / 2) * 4.0);
    v_Uv = corner * 0.5;
    v_Color = vec4(1.0);
    gl_Position = vec4(corner - 1.0, depth, 1.0);
    vec4 far = u_PictureToWorld * vec4(corner - 1.0, 1.0, 1.0);
    v_World = far.xyz / far.w;
    v_Normal = vec3(0.0);
}
#endif

#ifdef FRAGMENT
in vec3 v_World;
in vec3 v_Normal;
in vec4 v_Color;
in vec2 v_Uv;
layout(location = 0) out vec4 o_Color;

/// 1 in the sun, 0 in the shadow, with soft edges.
float SunAt(vec3 world, vec3 normal) {
    if (u_SunLight.w == 0.0) return 1.0;
    float away = distance(world, u_Camera.xyz) / u_Shadow.z;
    if (away >= 1.0) return 1.0;
    // Off the surface by about a texel, or flat ground would shade itself.
    float slope = 1.0 - clamp(dot(normal, u_ToSun.xyz), 0.0, 1.0);
    vec3 place = (u_WorldToShadow * vec4(world + normal * u_Shadow.y * (0.6 + 1.6 * slope), 1.0)).xyz;
    float light = 0.0;
    // Overlapping soft samples: a tent of five texels from nine reads.
    vec2 texel = place.xy / u_Shadow.x + 0.5;
    vec2 base = floor(texel);
    vec2 part = texel - base;
    vec2 weight0 = 4.0 - 3.0 * part;
    vec2 weight2 = 1.0 + 3.0 * part;
    vec2 at0 = (3.0 - 2.0 * part) / weight0 - 2.0;
    vec2 at1 = (3.0 + part) / 7.0;
    vec2 at2 = part / weight2 + 2.0;
    vec3 x = vec3(at0.x, at1.x, at2.x);
    vec3 y = vec3(at0.y, at1.y, at2.y);
    vec3 wx = vec3(weight0.x, 7.0, weight2.x);
    vec3 wy = vec3(weight0.y, 7.0, weight2.y);
    base -= 0.5;
    for (int j = 0; j < 3; ++j) {
        for (int i = 0; i < 3; ++i) {
            light += wx[i] * wy[j] * texture(u_ShadowMap, vec3((base + vec2(x[i], y[j])) * u_Shadow.x, place.z));
        }
    }
    return mix(light / 144.0, 1.0, smoothstep(0.8, 1.0, away));
}

/// Light that falls on a surface, linear: the warm sun, and the sky and the ground where it doesn't reach.
vec3 LightAt(vec3 world, vec3 normal, bool receivesShadows) {
    float facing = max(dot(normal, u_ToSun.xyz), 0.0);
    float sun = facing > 0.0 && receivesShadows ? mix(1.0, SunAt(world, normal), u_ToSun.w) : 1.0;
    return mix(u_GroundLight.rgb, u_SkyLight.rgb, normal.y * 0.5 + 0.5) + u_SunLight.rgb * facing * sun;
}

/// The share of fog between the camera and a point.
float FogAt(vec3 world) {
    float away = max(distance(world, u_Camera.xyz) - u_Fog.w, 0.0);
    if (u_FogColor.w == 1.0) return clamp((away - u_Fog.x) / max(u_Fog.y - u_Fog.x, 1e-4), 0.0, 1.0);
    float thick = away * u_Fog.z;
    if (u_FogColor.w == 2.0) return 1.0 - exp(-thick);
    if (u_FogColor.w == 3.0) return 1.0 - exp(-thick * thick);
    return 0.0;
}
vec3 InFog(vec3 color, vec3 world) { return mix(color, u_FogColor.rgb, FogAt(world)); }
#endif

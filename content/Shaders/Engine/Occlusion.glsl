// How much of the sky a point in a corner doesn't see, from the depth of its neighbourhood.
#pragma depth off
#pragma value Texture _DepthTex
#pragma value Float _Radius = 0.6

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
vec3 WorldAt(vec2 uv) {
    uv = (floor(uv * u_PictureSize.xy) + 0.5) * u_PictureSize.zw;  // where the depth belongs
    vec4 point = u_PictureToWorld * vec4(vec3(uv, textureLod(_DepthTex, uv, 0.0).r) * 2.0 - 1.0, 1.0);
    return point.xyz / point.w;
}

void main() {
    // This picture is half as fine: its pixels' centres are the corners of the others.
    vec2 center = v_Uv + u_PictureSize.zw * 0.5;
    float depth = textureLod(_DepthTex, center, 0.0).r;
    if (depth == 1.0) {
        o_Color = vec4(0.0);
        return;
    }
    vec3 here = WorldAt(center);
    // The flatter neighbour on each axis belongs to the same surface.
    vec2 step = u_PictureSize.zw;
    vec3 right = WorldAt(center + vec2(step.x, 0.0)) - here;
    vec3 left = here - WorldAt(center - vec2(step.x, 0.0));
    vec3 up = WorldAt(center + vec2(0.0, step.y)) - here;
    vec3 down = here - WorldAt(center - vec2(0.0, step.y));
    vec3 across = dot(right, right) < dot(left, left) ? right : left;
    vec3 along = dot(up, up) < dot(down, down) ? up : down;
    vec3 normal = normalize(cross(along, across));

    float away = dot(here - u_Camera.xyz, u_CameraForward.xyz);
    vec2 reach = vec2(_Radius / away) * 0.6 * vec2(u_PictureSize.y * u_PictureSize.z, 1.0);
    float turn = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) * 6.2831853;
    float hidden = 0.0;
    const int Count = 10;
    for (int i = 0; i < Count; ++i) {
        float angle = turn + float(i) * 2.3999632;
        float share = sqrt((float(i) + 0.5) / float(Count));
        vec3 toOther = WorldAt(center + vec2(cos(angle), sin(angle)) * share * reach) - here;
        float length2 = dot(toOther, toOther);
        float rise = dot(toOther, normal) - 0.0015 * away;
        hidden += max(rise, 0.0) / (length2 + 0.02) * max(1.0 - length2 / (_Radius * _Radius), 0.0);
    }
    o_Color = vec4(clamp(hidden * _Radius * 2.2 / float(Count), 0.0, 1.0));
}
#endif

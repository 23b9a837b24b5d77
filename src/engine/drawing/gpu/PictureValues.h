#pragma once

#include "engine/math/Matrix4.h"

namespace engine {

/// What all shaders of one picture share. Shaders/Engine/Prelude.glsl has the same block.
struct PictureValues {
    Matrix4 WorldToPicture;
    Matrix4 PictureToWorld;
    Matrix4 WorldToShadow;
    Vector4 Camera;
    Vector4 CameraForward;
    Vector4 PictureSize;
    Vector4 Depth;
    Vector4 ToSun;
    Vector4 SunLight;
    Vector4 SkyLight;
    Vector4 GroundLight;
    Vector4 FogColor;
    Vector4 Fog;
    Vector4 Shadow;
};

}  // namespace engine

#pragma once
namespace engine {
enum class Closeness { Straight, FromAbove };
}

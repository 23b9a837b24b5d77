#include "engine/animation/AnimatorId.h"

namespace engine {

namespace {

/// Names from content stay for the run: there are few, and ids outlive their files.
std::string_view Keep(std::string_view name) {
    static auto& names = *new std::unordered_set<std::string>;
    return *names.emplace(name).first;
}

}  // namespace

AnimatorId::AnimatorId(std::string_view name) : _hash(Hash(name)), _name(Keep(name)) {}

}  // namespace engine

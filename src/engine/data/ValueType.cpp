/*
 * Gives a type's demangled name without its scopes, or the raw name cut the same way when
 * demangling fails.
 */
#include "engine/data/ValueType.h"

#include <cstdlib>
#include <cxxabi.h>

namespace engine {

std::string NameOfType(const std::type_info& type) {
    // The demangler allocates with malloc, so free releases it.
    const std::unique_ptr<char, decltype(&std::free)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    const std::string name = full ? full.get() : type.name();
    const size_t scope = name.rfind("::");
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

}  // namespace engine

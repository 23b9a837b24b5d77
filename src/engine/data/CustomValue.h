#pragma once

namespace engine {

struct CustomOperations;

/// Specialised, with `static const CustomOperations Operations;`, beside each value type that stands in files in a form
/// of its own. Here so that such a type's header needs nothing else of the data layer.
template <class T>
struct CustomValue;

}  // namespace engine

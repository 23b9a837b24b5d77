#pragma once

namespace engine {

/// A text from outside isn't what it should be: malformed, or, in designer files, not what its type expects. Says
/// where.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace engine

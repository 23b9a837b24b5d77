#pragma once

namespace engine {

/// 32 lower-case hexadecimal digits. For names and comparisons, not for secrets.
std::string Md5Hex(std::string_view bytes);
/// A number that stands for a text in stored data: the same for ever, on every machine.
int32_t TextId(std::string_view text);

/// 32 lower-case hexadecimal digits that nobody else has.
std::string NewId();
/// A random UUID (version 4): lower case with hyphens.
std::string NewUuid();

}  // namespace engine

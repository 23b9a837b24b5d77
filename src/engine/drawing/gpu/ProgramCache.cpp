#include "engine/drawing/gpu/ProgramCache.h"

namespace engine {

std::string ProgramCache::KeyOf(const std::string&) { return {}; }
bool ProgramCache::Read(const std::string&, uint32_t) { return false; }
void ProgramCache::Prepare(uint32_t) {}
void ProgramCache::Write(const std::string&, uint32_t) {}

}  // namespace engine

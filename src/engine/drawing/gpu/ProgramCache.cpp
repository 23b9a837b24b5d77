/*
 * Keeps linked GL programs on disk, each file holding a four-byte binary format and then the
 * driver's bytes. KeyOf turns shader text into a file name, and Read loads such a file into a
 * program object or returns false. After a miss, Prepare has to come before the link and Write
 * after it.
 */
#include "engine/drawing/gpu/ProgramCache.h"

#include "engine/data/Files.h"
#include "engine/data/Ids.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

bool IsSupported() {
    // OpenGL ES 3 has program binaries in its core, so only desktop GL is asked for the extension.
    if (epoxy_is_desktop_gl() && !epoxy_has_gl_extension("GL_ARB_get_program_binary")) return false;
    int formats = 0;
    glGetIntegerv(GL_NUM_PROGRAM_BINARY_FORMATS, &formats);
    // A driver may know the calls and still offer no format, and then nothing can be stored.
    return formats > 0;
}

/// Each driver and version has a folder of its own.
Files::Path FileOf(const std::string& key) {
    std::string driver;
    for (const GLenum part : {GL_VENDOR, GL_RENDERER, GL_VERSION}) {
        if (const GLubyte* text = glGetString(part)) driver += reinterpret_cast<const char*>(text);
    }
    return Files::CacheFolder() / "shaders" / Md5Hex(driver) / key;
}

}  // namespace

std::string ProgramCache::KeyOf(const std::string& text) { return Md5Hex(text); }

bool ProgramCache::Read(const std::string& key, uint32_t program) {
    if (!IsSupported()) return false;
    try {
        const std::optional<std::string> file = Files::Read(FileOf(key));
        uint32_t format = 0;
        // Also keeps the size passed to GL below above zero.
        if (!file || file->size() <= sizeof(format)) return false;
        std::memcpy(&format, file->data(), sizeof(format));
        glProgramBinary(program, format, file->data() + sizeof(format),
                        static_cast<GLsizei>(file->size() - sizeof(format)));
    } catch (const IoError&) {
        return false;
    }
    // Errors stay queued in GL, and one from a refused binary would otherwise be blamed on a later
    // call.
    while (glGetError() != GL_NO_ERROR) {
    }  // an unknown format is one
    int isFine = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isFine);
    return isFine;
}

void ProgramCache::Prepare(uint32_t program) {
    if (IsSupported()) glProgramParameteri(program, GL_PROGRAM_BINARY_RETRIEVABLE_HINT, GL_TRUE);
}

void ProgramCache::Write(const std::string& key, uint32_t program) {
    int length = 0;
    if (IsSupported()) glGetProgramiv(program, GL_PROGRAM_BINARY_LENGTH, &length);
    // The length is still 0 when binaries aren't supported, so one test covers both cases.
    if (length <= 0) return;
    uint32_t format = 0;
    std::string file(sizeof(format) + static_cast<size_t>(length), '\0');
    glGetProgramBinary(program, length, &length, &format, file.data() + sizeof(format));
    // The format is known only after the call above, so its place was left free in front.
    std::memcpy(file.data(), &format, sizeof(format));
    try {
        Files::Write(FileOf(key), file);
    } catch (const IoError&) {  // the next start compiles again
    }
}

}  // namespace engine

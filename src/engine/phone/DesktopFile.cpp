/*
 * Writes a text to its file on a worker, taking both by value so they outlive the call, and logs
 * an IoError.
 */
#include "engine/phone/DesktopFile.h"

#include "engine/tasks/Worker.h"

namespace engine::detail {

Task<> WriteBeside(std::filesystem::path file, std::string text) {
    try {
        co_await Worker::Run([file = std::move(file), text = std::move(text)] { Files::Write(file, text); });
    } catch (const IoError& error) {
        Log::Error(error.what());
    }
}

}  // namespace engine::detail

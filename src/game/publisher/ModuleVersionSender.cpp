/*
 * Waits until the publisher's SDK is ready, reads the list of modules from the assets and sends it
 * as one JSON array in a single event. LoadModuleVersions logs a failed read and returns an empty
 * list, as it does when there is no file. So the event goes out in those cases too, with "[]" as
 * its text.
 */
#include "game/publisher/ModuleVersionSender.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

struct ModuleVersionInfo {
    std::string moduleName;
    std::string version;
    REFLECT(ModuleVersionInfo, moduleName, version)
};
struct ModuleVersionList {
    std::vector<ModuleVersionInfo> modules;
    REFLECT(ModuleVersionList, modules)
};

/// The build writes them.
ModuleVersionList LoadModuleVersions() {
    const Files::Path file = AssetStore::Current().FindFile("project/module_versions");
    try {
        if (!file.empty()) return Json::Read<ModuleVersionList>(Files::Read(file).value_or(""), Json::Mode::Remote);
        Log::Warning("❌ module_versions.json not found in Resources.");
    } catch (const std::runtime_error& error) {
        Log::Warning(file.string() + ": " + error.what());
    }
    return {};
}

}  // namespace

Task<> ModuleVersionSender::SendModuleSdkInfo() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    std::string list;
    for (const ModuleVersionInfo& module : LoadModuleVersions().modules) {
        // The comma goes before each module but the first: two give "[{...},{...}]" with the
        // brackets below.
        list += (list.empty() ? "" : ",") +
                JsonObject().Add("module", module.moduleName).Add("version", module.version).Text();
    }
    PublisherSdk::SendEvent("sdk_versions", "[" + list + "]");
}

}  // namespace game

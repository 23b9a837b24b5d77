/*
 * Checks what the engine learns from the machine: a lasting id, the language, the opening of
 * links, and the graphics. The fixture moves the data folder to a temporary place, so the real one
 * stays untouched. Language and link tests steer the device through environment variables, which
 * belong to the whole process and are reset afterwards. The link test puts its own script before
 * the system's opener and reads what arrived there.
 */
#include "engine/data/Files.h"
#include "engine/device/Device.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"

#include <chrono>
#include <cstdlib>
#include <thread>

namespace engine {
namespace {

class Devices : public testing::Test {
protected:
    Devices() { Files::UseFolder(Folder / "first"); }
    ~Devices() override { Files::Delete(Folder); }

    // The process id keeps test runs that go on at the same time out of each other's folders. The
    // constructor body uses this member, which is initialized before that body runs.
    const std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / ("devices-" + std::to_string(getpid()));
};

TEST_F(Devices, KeepsItsIdInTheDataFolder) {
    const std::string id = New<Device>()->Id();
    EXPECT_EQ(id.size(), 32u);
    // A new Device has nothing in memory, so the same id can only come from the stored file.
    EXPECT_EQ(New<Device>()->Id(), id);
    Files::UseFolder(Folder / "second");
    const std::string other = New<Device>()->Id();
    EXPECT_NE(other, id);
    // Text that is no id must not be handed on; the device still gives one of 32 characters.
    Files::Write(Files::DataFolder() / "device-id", "damaged");
    EXPECT_EQ(New<Device>()->Id().size(), 32u);
}

TEST_F(Devices, TellsTheSystemsLanguage) {
    struct Case {
        const char* Locale;
        engine::Language Language;
        std::string Code;
    };
    // The encoding after the dot and the variant after the @ don't count. Chinese needs the region
    // to tell its two scripts apart, while the code stays "zh" for both. Swahili has no Language
    // value but still yields its code.
    const Case cases[] = {{"hi_IN", Language::Hindi, "hi"},
                          {"C", Language::English, "en"},
                          {"C.UTF-8", Language::English, "en"},
                          {"de_AT.UTF-8", Language::German, "de"},
                          {"zh_TW.UTF-8", Language::ChineseTraditional, "zh"},
                          {"zh_CN", Language::ChineseSimplified, "zh"},
                          {"sr_RS@latin", Language::SerboCroatian, "sr"},
                          {"sw_KE", Language::Unknown, "sw"}};
    const auto device = New<Device>();
    for (const Case& item : cases) {
        // LC_ALL outranks the other locale variables, so the machine's own settings can't disturb
        // the cases.
        setenv("LC_ALL", item.Locale, 1);
        EXPECT_EQ(device->SystemLanguage(), item.Language) << item.Locale;
        EXPECT_EQ(device->LocaleCode(), item.Code) << item.Locale;
    }
    unsetenv("LC_ALL");
}

TEST_F(Devices, HandsOnlyWebAddressesToTheOpenerAndThoseUnchanged) {
    const std::filesystem::path opener = Folder / "bin" / "xdg-open";
    const std::filesystem::path opened = Folder / "opened";
    // The script ends each argument with a bar, which shows where arguments were split. It writes
    // to another name and then renames, so the wait below never sees a half-written file.
    Files::Write(opener, "#!/bin/sh\nprintf '%s|' \"$@\" > " + opened.string() + ".new\nmv " + opened.string() +
                             ".new " + opened.string() + "\n");
    std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    // The script's folder comes first in PATH and is therefore found before an installed xdg-open.
    setenv("PATH", (opener.parent_path().string() + ":" + path).c_str(), 1);

    const auto device = New<Device>();
    for (const char* refused : {"file:///etc/passwd", "", "https:", "javascript:alert(1)", "-http://a"})
        EXPECT_FALSE(device->OpenLink(refused)) << refused;
    // Holds characters that a shell would expand or split at. They must arrive as one unchanged
    // argument, with a single bar at the end.
    EXPECT_TRUE(device->OpenLink("https://a/$(x)?b=1&c= d"));
    // The opener runs as a process of its own, so its file appears some time later; the limit
    // keeps a failure from hanging the run.
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!Files::Exists(opened) && std::chrono::steady_clock::now() < limit)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(Files::Read(opened), "https://a/$(x)?b=1&c= d|");
    setenv("PATH", path.c_str(), 1);
}

TEST_F(Devices, KnowsTheGraphicsOnlyWithAWindow) {
    const auto device = New<Device>();
    EXPECT_GT(device->SystemMemoryMb(), 0);
    EXPECT_GT(device->ProcessorCount(), 0);
    EXPECT_EQ(device->Api(), GraphicsApi::None);
    EXPECT_EQ(device->ShaderLevel(), 0);
    Screen screen;
    try {
        const Window window(screen, {.Title = "Test", .Size = {64, 64}});
        // The same device said None a moment ago, so the answer must follow the window and can't
        // be fixed when the device is made.
        EXPECT_EQ(device->Api(), GraphicsApi::OpenGl);
        EXPECT_GE(device->ShaderLevel(), 40);
        EXPECT_NE(device->ApiName(), "");
    } catch (const WindowError& error) {
        // A machine without a display can't open a window, which says nothing about the device, so
        // the test is skipped.
        GTEST_SKIP() << error.what();
    }
}

}  // namespace
}  // namespace engine

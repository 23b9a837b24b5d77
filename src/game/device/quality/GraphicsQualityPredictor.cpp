/*
 * Scores a machine from its memory, processor and graphics, and turns the score into a quality
 * from 0 to 3. Each Evaluate method gives a share from 0 to 1, which CalculateDeviceScore weights
 * and adds up. EvaluateQuality counts the thresholds reached and then caps the result where the
 * graphics card is missing or its memory unknown. Remote lists can replace both the weights and
 * the thresholds.
 */
#include "game/device/quality/GraphicsQualityPredictor.h"

#include "game/device/IAdaptivePerformanceRemoteProvider.h"

namespace game {

namespace {

constexpr std::array Thresholds{40, 60, 80};
// In the order of the shares in CalculateDeviceScore: memory, processor, graphics interface,
// graphics memory, shaders. They add up to 100.
constexpr std::array Weights{40, 25, 15, 10, 10};

// A remote list counts as a whole or not at all: one that is too short is reported and ignored,
// and surplus values are dropped.
template <size_t Count>
std::array<int, Count> FromAfar(const std::vector<int>& remote, const std::array<int, Count>& usual, const char* name) {
    if (remote.empty()) return usual;
    if (remote.size() < Count) {
        Log::Warning(Format("[GraphicsQualityPredictor] {0} of the remote {1} are there, {2} are needed", remote.size(),
                            name, Count));
        return usual;
    }
    std::array<int, Count> values;
    std::copy_n(remote.begin(), Count, values.begin());
    return values;
}

struct Step {
    int Below;
    float Value;
};
// The steps must ascend, for the first one above the reading wins: 4096 MB of system memory isn't
// below 4096 but below 6144, and gets 0.75.
float Graded(int reading, std::initializer_list<Step> steps) {
    for (const Step& step : steps) {
        if (reading < step.Below) return step.Value;
    }
    return 1;
}

}  // namespace

int GraphicsQualityPredictor::EvaluateQuality(const Device& device, const IAdaptivePerformanceRemoteProvider* remote) {
    const float score = CalculateDeviceScore(device, remote);
    Log::Info(Format("[GraphicsQualityPredictor] score: {0}", score));
    const auto thresholds =
        FromAfar(remote ? remote->QualityThresholds() : std::vector<int>{}, Thresholds, "thresholds");
    // The first threshold above the score gives the quality: 59 stops at 60 and gives 1, while 60
    // gives 2. From 80 on none is left, and the end of the array gives 3.
    const auto reached = std::ranges::find_if(thresholds, [&](int each) { return score < static_cast<float>(each); });
    const int quality = static_cast<int>(reached - thresholds.begin());
    // However strong the processor is: it has the game to run as well.
    if (!device.HasGraphicsCard()) return std::min(quality, 1);
    // It may be the weak one that laptops share their memory with. A strong one climbs up within seconds.
    return device.GraphicsMemoryMb() > 0 ? quality : std::min(quality, 2);
}

float GraphicsQualityPredictor::CalculateDeviceScore(const Device& device,
                                                     const IAdaptivePerformanceRemoteProvider* remote) {
    const auto weights = FromAfar(remote ? remote->QualityWeights() : std::vector<int>{}, Weights, "weights");
    const std::array shares{EvaluateSystemMemory(device.SystemMemoryMb()),
                            EvaluateCpu(device.ProcessorCount(), device.ProcessorMhz()),
                            EvaluateGraphicsDeviceType(device.Api()), EvaluateGraphicsMemory(device.GraphicsMemoryMb()),
                            EvaluateShaderLevel(device.ShaderLevel())};
    float score = 0;
    // For example 8 GB, 4 cores at 3000 MHz, an interface other than OpenGlEs, 2048 MB of graphics
    // memory and shader level 45: 40 + 25 + 7.5 + 5 + 10 = 87.5.
    for (size_t i = 0; i < shares.size(); ++i) score += shares[i] * static_cast<float>(weights[i]);
    return score;
}

float GraphicsQualityPredictor::EvaluateSystemMemory(int megabytes) {
    return Graded(megabytes, {{3 * 1024, 0}, {4 * 1024, 0.5f}, {6 * 1024, 0.75f}});
}

float GraphicsQualityPredictor::EvaluateCpu(int cores, int megahertz) {
    // Without a known clock the cores decide alone.
    if (megahertz <= 0) return Graded(cores, {{4, 0}, {6, 0.5f}, {8, 0.75f}});
    if (cores < 4 || megahertz < 1800) return 0;
    // Either a fast clock or many cores is enough: 4 at 2500 and 8 at 2000 both get 1, 4 at 2000
    // gets half.
    return megahertz >= 2500 || cores >= 7 ? 1 : 0.5f;
}

float GraphicsQualityPredictor::EvaluateGraphicsDeviceType(GraphicsApi api) {
    // No interface gets the full share, so with the usual weights a score ends at 92.5.
    return api == GraphicsApi::OpenGlEs ? 0 : 0.5f;
}

float GraphicsQualityPredictor::EvaluateGraphicsMemory(int megabytes) {
    // Even a reading of 0 gets a quarter, since it may only mean that the size is unknown.
    return Graded(megabytes, {{2048, 0.25f}, {3072, 0.5f}, {4096, 0.75f}});
}

float GraphicsQualityPredictor::EvaluateShaderLevel(int level) {
    return Graded(level, {{35, 0}, {40, 0.5f}, {45, 0.75f}});
}

}  // namespace game

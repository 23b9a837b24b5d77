#pragma once

namespace game {

/// "InputConfig"
class InputConfig : public Asset {
public:
    /// Share of the largest drag that still counts as standing.
    float BlindZone = 0;
    /// What a full drag is worth.
    float SensitivityLimit = 0;
    /// Largest drag, as a share of the shorter side of the screen.
    float DragDPIFactor = 0.2f;
    REFLECT(InputConfig, BlindZone, SensitivityLimit, DragDPIFactor)
};

class IInputConfig {
public:
    virtual ~IInputConfig() = default;
    virtual void Initialize() = 0;
    virtual float BlindZone() const = 0;
    virtual float SensitivityLimit() const = 0;
    virtual float DragDPIFactor() const = 0;
};

class InputConfigRepository final : public Object, public IInputConfig {
public:
    explicit InputConfigRepository(ISOLoader& loader) : _loader(loader) {}
    /// Throws when the configuration is missing: nobody could steer.
    void Initialize() override;
    float BlindZone() const override { return _config->BlindZone; }
    float SensitivityLimit() const override { return _config->SensitivityLimit; }
    float DragDPIFactor() const override { return _config->DragDPIFactor; }

private:
    ISOLoader& _loader;
    Ptr<InputConfig> _config;
};

class InputSystemProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game

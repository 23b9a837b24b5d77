#pragma once

#include "engine/objects/Object.h"

namespace engine {

/// Something that designers give, shared by all who load its key and compared by identity. Changes made to it at run
/// time stay for the run.
class Asset : public Object {
public:
    /// The last part of its key; empty for assets made at run time, unless they were given one.
    std::string_view Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    /// The path below content/, by which it was loaded.
    const std::string& Key() const { return _key; }

    /// Once for each object in memory, after its fields were set. Caches are dropped here.
    virtual void OnLoaded() {}

private:
    friend class AssetStore;
    std::string _name;
    std::string _key;
};

}  // namespace engine

#pragma once

namespace game {

/// Records as texts and back. Touches no game state: texts are made on the thread that writes them.
class ISaveSerializer {
public:
    virtual ~ISaveSerializer() = default;
    virtual std::string Serialize(const ValueType& type, const void* record) const = 0;
    /// Members that the text lacks keep what the record holds. Throws DataError on a malformed text.
    virtual void Deserialize(std::string_view serializedData, const ValueType& type, void* record) const = 0;
};

}  // namespace game

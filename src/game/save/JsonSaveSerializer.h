/*
 * Turns records into JSON by way of their type descriptions and fills existing records from such
 * text. The two classes write alike and differ only in the mode they read with.
 */
#pragma once

#include "engine/data/Json.h"
#include "game/save/ISaveSerializer.h"

namespace game {

// Holds no state, and each call makes a writer of its own.
class JsonSaveSerializer : public Object, public ISaveSerializer {
public:
    std::string Serialize(const ValueType& type, const void* record) const override {
        JsonWriter writer;
        // With names stored, an enumerator added in between doesn't shift what older texts mean.
        writer.NamesEnumerations = true;
        Json::Write(type, record, writer);
        return writer.Take();
    }
    void Deserialize(std::string_view serializedData, const ValueType& type, void* record) const override {
        Json::ReadInto(serializedData, type, record, Json::Mode::Save);
    }
};

/// For texts that somebody else wrote: names are found in any letter case.
class PopulatingJsonSaveSerializer final : public JsonSaveSerializer {
public:
    void Deserialize(std::string_view serializedData, const ValueType& type, void* record) const override {
        Json::ReadInto(serializedData, type, record, Json::Mode::Remote);
    }
};

}  // namespace game

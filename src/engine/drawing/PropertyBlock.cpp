/*
 * Gives each property name a number from one table shared by the whole program, so that blocks
 * compare numbers instead of text. A block is a plain list searched from the front, and Entry
 * keeps each property in it at most once.
 */
#include "engine/drawing/PropertyBlock.h"

#include "engine/drawing/Texture.h"

#include <deque>

namespace engine {

namespace {

struct NameTable {
    // A deque doesn't move its strings when it grows at the end; in a vector the views used as
    // keys could be left dangling. The first entry takes number 0, so names added later count from
    // 1.
    std::deque<std::string> Names{""};  // the keys below point into it
    std::unordered_map<std::string_view, uint32_t> Numbers;
    std::vector<uint32_t> ScaleOffsets;
};

NameTable& Names() {
    static NameTable table;
    return table;
}

}  // namespace

PropertyId::PropertyId(std::string_view name) {
    NameTable& table = Names();
    const auto found = table.Numbers.find(name);
    if (found != table.Numbers.end()) {
        _number = found->second;
        return;
    }
    _number = static_cast<uint32_t>(table.Names.size());
    table.Numbers.emplace(table.Names.emplace_back(name), _number);
}

const std::string& PropertyId::Name() const { return Names().Names[_number]; }

// Joins the suffix and looks up the name only once for each property, then remembers the number. 0
// can mean "not looked up yet" because no added name gets it.
PropertyId PropertyId::ScaleOffset() const {
    std::vector<uint32_t>& known = Names().ScaleOffsets;
    if (known.size() <= _number) known.resize(_number + 1);
    if (known[_number] == 0) {
        const PropertyId companion(Name() + "_ST");
        known[_number] = companion._number;
    }
    PropertyId companion;
    companion._number = known[_number];
    return companion;
}

const ShaderValue* PropertyBlock::Find(PropertyId id) const {
    for (const Item& item : _entries) {
        if (item.Id == id) return &item.Value;
    }
    return nullptr;
}

void PropertyBlock::Remove(PropertyId id) {
    std::erase_if(_entries, [&](const Item& item) { return item.Id == id; });
}

// An existing item is reused and takes on the new kind, so the last setter decides how the value
// is read.
ShaderValue& PropertyBlock::Entry(PropertyId id, PropertyKind kind) {
    const auto found = std::ranges::find(_entries, id, &Item::Id);
    ShaderValue& value = found != _entries.end() ? found->Value : _entries.emplace_back(id).Value;
    value.Kind = kind;
    return value;
}

}  // namespace engine

#include "engine/drawing/Shader.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/drawing/gpu/ShaderPrograms.h"
#include "engine/drawing/gpu/VertexLayout.h"
#include "engine/log/Log.h"
#include "engine/math/Parse.h"

#include <sstream>

namespace engine {

namespace {

Ptr<Object> ReadShader(const std::string& key, const std::filesystem::path& file) {
    auto shader = Shader::FromText(key, Files::Read(file).value());
    AssetStore::Current().Put(key, shader);
    return shader;
}
const detail::AssetReaderRegistration registration({{".glsl"}, &ReadShader});

}  // namespace

// _programs is declared last, so the other members are already initialised when the reference to
// this shader is handed on.
Shader::Shader() : _programs(std::make_unique<ShaderPrograms>(*this)) {}
Shader::~Shader() = default;

Ptr<Shader> Shader::FromText(std::string name, std::string text) {
    auto shader = New<Shader>();
    shader->SetName(std::move(name));
    std::istringstream lines(text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (!line.starts_with("#pragma ")) continue;
        try {
            shader->ReadPragma(line.substr(8));
        } catch (const std::exception& mistake) {
            // Adds the shader's name and the line, counted from 1, to the bare message from
            // ReadPragma.
            throw DataError("Shader " + std::string(shader->Name()) + ", line " + std::to_string(number) + ": " +
                            mistake.what());
        }
    }
    // Must wait until all lines are read, as the places depend on every value.
    shader->PlaceObjectValues();
    shader->_text = std::move(text);
    return shader;
}

Ptr<Shader> Shader::OfEngine(std::string_view name) {
    const std::string key = "Shaders/Engine/" + std::string(name);
    if (Ptr<Shader> shader = Assets::Load<Shader>(key)) return shader;
    // Loading is tried again on each call, but a missing shader is logged only the first time.
    static std::unordered_set<std::string> missed;
    if (missed.insert(key).second) Log::Error("The shader " + key + " is missing: is the content folder there?");
    return {};
}

void Shader::ReadPragma(std::string_view line) {
    std::istringstream words{std::string(line)};
    // Gives an empty word at the end of the line, which ends the loop over numbers below and is
    // refused by isOn.
    const auto next = [&] {
        std::string word;
        words >> word;
        return word;
    };
    const auto isOn = [&](std::string_view on, std::string_view off) {
        const std::string word = next();
        if (word != on && word != off)
            throw DataError("\"" + word + "\" must be " + std::string(on) + " or " + std::string(off));
        return word == on;
    };
    // The argument only tells which enum to look in; its value isn't read.
    const auto named = [&]<class E>(E&) {
        const std::string word = next();
        const std::optional<E> value = ValueOf<E>(word);
        if (!value) throw DataError("unknown word \"" + word + "\"");
        return *value;
    };

    const std::string what = next();
    if (what == "blending") {
        _blending = named(_blending);
    } else if (what == "depth") {
        _writesDepth = isOn("on", "off");
    } else if (what == "sides") {
        _isTwoSided = isOn("both", "front");
    } else if (what == "shadows") {
        _castsShadows = isOn("on", "off");
    } else if (what == "keyword") {
        _keywords.push_back(next());
    } else if (what == "value") {
        ShaderProperty property;
        property.Kind = named(property.Kind);
        property.Id = PropertyId(next());
        float* const numbers[] = {&property.Default.X, &property.Default.Y, &property.Default.Z, &property.Default.W};
        size_t count = 0;
        for (std::string word = next(); !word.empty(); word = next()) {
            if (word == "=") continue;
            if (word == "each") {
                // Any number from 0 up makes IsPerObject true, so 0 serves as a mark until
                // PlaceObjectValues sets the real place.
                property.ObjectPlace = 0;  // found when all are known
                continue;
            }
            const std::optional<float> number = ParseFloat(word);
            // A fifth number is refused before it could be written past the four parts of the
            // default.
            if (!number || count == std::size(numbers)) throw DataError("unexpected \"" + word + "\"");
            *numbers[count++] = *number;
        }
        // The count of matrices was read like a default: "Matrices _Places 128" leaves 128 in X.
        if (property.Kind == PropertyKind::Matrices) property.Count = static_cast<int>(property.Default.X);
        // The comparison relies on the order of PropertyKind, where Texture and Matrices come
        // last.
        if (property.IsPerObject() && (property.Kind == PropertyKind::Int || property.Kind >= PropertyKind::Texture)) {
            throw DataError("only floats, colours and vectors can differ for each object");
        }
        _properties.push_back(property);
    } else {
        throw DataError("unknown word \"" + what + "\"");
    }
}

/// Vectors first, then single numbers, four in a vector.
void Shader::PlaceObjectValues() {
    // Counted in single numbers. A float, a colour and another float get the places 4, 0 and 5;
    // the six numbers then round up to (6 + 3) / 4 = 2 vectors. With vectors first, each starts at
    // a multiple of four and none is split across two.
    int next = 0;
    for (const bool areVectors : {true, false}) {
        for (ShaderProperty& property : _properties) {
            const bool isVector = property.Kind == PropertyKind::Color || property.Kind == PropertyKind::Vector;
            if (!property.IsPerObject() || isVector != areVectors) continue;
            property.ObjectPlace = next;
            next += isVector ? 4 : 1;
        }
    }
    _objectVectors = (next + 3) / 4;
    if (_objectVectors > static_cast<int>(MaxObjectValues)) {
        throw DataError("Shader " + std::string(Name()) + " has too many values for each object");
    }
}

const ShaderProperty* Shader::Find(PropertyId id) const {
    // If a name was declared twice, the first declaration is found.
    const auto found = std::ranges::find(_properties, id, &ShaderProperty::Id);
    return found != _properties.end() ? &*found : nullptr;
}

}  // namespace engine

#include "engine/drawing/Shader.h"

#include "engine/drawing/gpu/ShaderPrograms.h"

#include <sstream>

namespace engine {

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
            throw std::runtime_error("Shader " + std::string(shader->Name()) + ", line " + std::to_string(number) +
                                     ": " + mistake.what());
        }
    }
    shader->_text = std::move(text);
    return shader;
}

void Shader::ReadPragma(std::string_view line) {
    std::istringstream words{std::string(line)};
    const auto next = [&] {
        std::string word;
        words >> word;
        return word;
    };
    const auto isOn = [&](std::string_view on, std::string_view off) {
        const std::string word = next();
        if (word != on && word != off)
            throw std::runtime_error("\"" + word + "\" must be " + std::string(on) + " or " + std::string(off));
        return word == on;
    };
    const auto named = [&]<class E>(E&) {
        const std::string word = next();
        const std::optional<E> value = ValueOf<E>(word);
        if (!value) throw std::runtime_error("unknown word \"" + word + "\"");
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
                property.IsPerObject = true;
            } else if (property.Kind == PropertyKind::Matrices) {
                property.Count = std::stoi(word);
            } else if (count < std::size(numbers)) {
                *numbers[count++] = std::stof(word);
            }
        }
        if (property.IsPerObject && property.Kind >= PropertyKind::Texture) {
            throw std::runtime_error("only numbers can differ for each object");
        }
        _properties.push_back(property);
    } else {
        throw std::runtime_error("unknown word \"" + what + "\"");
    }
}

const ShaderProperty* Shader::Find(PropertyId id) const {
    const auto found = std::ranges::find(_properties, id, &ShaderProperty::Id);
    return found != _properties.end() ? &*found : nullptr;
}

}  // namespace engine

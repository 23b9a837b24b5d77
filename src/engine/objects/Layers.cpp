/*
 * Holds the one table of layer names and, for each layer, a mask of the layers it meets. Numbers
 * outside the range are answered with an empty name, false or an empty mask instead of an error.
 * Define fills a separate table and moves it in at the end, so a throw on the way leaves the
 * current one as it was.
 */
#include "engine/objects/Layers.h"

namespace engine {

namespace {

struct Table {
    std::array<std::string, Layers::Count> Names{"Default"};
    std::array<LayerMask, Layers::Count> Meeting;

    Table() { Meeting.fill(LayerMask::All); }
    // An empty name is refused at once, since it would match the first unnamed slot. So Define
    // also accepts several entries without a name.
    int Find(std::string_view name) const {
        const auto found = name.empty() ? Names.end() : std::ranges::find(Names, name);
        return found == Names.end() ? -1 : static_cast<int>(found - Names.begin());
    }
    // Keeps the masks symmetric: Set(2, 5, true) puts bit 5 into the mask of 2 and bit 2 into the
    // mask of 5. Meet can therefore look at one side alone.
    void Set(int a, int b, bool meet) {
        for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
            LayerMask& mask = Meeting[one];
            mask = meet ? mask | LayerMask::Of(other) : mask & ~LayerMask::Of(other);
        }
    }
};

Table table;

bool IsLayer(int layer) { return layer >= 0 && layer < Layers::Count; }

}  // namespace

int Layers::ByName(std::string_view name) { return table.Find(name); }
std::string Layers::NameOf(int layer) { return IsLayer(layer) ? table.Names[layer] : std::string(); }

std::string Layers::ToText(LayerMask layers) {
    std::string text;
    for (int layer = 0; layer < Count; ++layer) {
        if (!layers.Has(layer) || table.Names[layer].empty()) continue;
        if (!text.empty()) text += ", ";
        text += table.Names[layer];
    }
    return text;
}

bool Layers::Meet(int a, int b) { return IsLayer(a) && IsLayer(b) && table.Meeting[a].Has(b); }
LayerMask Layers::MeetingWith(int layer) { return IsLayer(layer) ? table.Meeting[layer] : LayerMask::None; }

void Layers::SetMeet(int a, int b, bool meet) {
    if (!IsLayer(a) || !IsLayer(b) || Meet(a, b) == meet) return;
    table.Set(a, b, meet);
}

void Layers::Define(const std::vector<LayerEntry>& layers) {
    if (layers.size() > Count) throw std::invalid_argument("There are 32 layers at most");
    Table next;
    next.Names.fill({});
    next.Meeting.fill(LayerMask::None);
    for (size_t i = 0; i < layers.size(); ++i) {
        if (next.Find(layers[i].Name) >= 0) throw std::invalid_argument("Two layers are named " + layers[i].Name);
        next.Names[i] = layers[i].Name;
    }
    // A second pass, because an entry may name a layer further down the list, whose name must be
    // in place first.
    for (size_t i = 0; i < layers.size(); ++i) {
        for (const std::string& other : layers[i].Meets) {
            const int layer = next.Find(other);
            if (layer < 0) throw std::invalid_argument(layers[i].Name + " meets " + other + ", which is no layer");
            next.Set(static_cast<int>(i), layer, true);
        }
    }
    table = std::move(next);
}

void Layers::Reset() { table = Table(); }

}  // namespace engine

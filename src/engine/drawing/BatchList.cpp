/*
 * Turns a draw list into batches, along with the numbers and corners that they point into. Build
 * sorts the items into solid and blended ones, then Add appends each in that order and either
 * starts a batch or extends the last. Only the last batch is ever compared, so the sorting decides
 * how much can be joined. Batches refer to the shared arrays by index, which is why data is only
 * appended, or taken off the end again, while a picture is built.
 */
#include "engine/drawing/BatchList.h"

#include "engine/drawing/DissolveQuad.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/ShaderGlobals.h"

namespace engine {

namespace {

// PackValues changes these three by itself, after the property blocks, and only where the shader
// keeps them for each object.
const PropertyId TintColor("_Color");
const PropertyId CutPlane("_CutPlane");
const PropertyId ReceiveShadows("_ReceiveShadows");

// The columns are the turned axes, and their triple product is the determinant. A scale of (-1, 1,
// 1) gives -1 and counts as mirrored; (-1, -1, 1) gives 1, which is only a half turn.
bool IsMirrored(const Matrix4& m) {
    const Vector3 x{m.At(0, 0), m.At(1, 0), m.At(2, 0)};
    const Vector3 y{m.At(0, 1), m.At(1, 1), m.At(2, 1)};
    const Vector3 z{m.At(0, 2), m.At(1, 2), m.At(2, 2)};
    return Dot(Cross(x, y), z) < 0;
}

// Looks for a value in the renderer's blocks that the shader knows but doesn't keep for each
// object. Such a value has no room in the object data, so the item can't share a batch. The block
// under -1 belongs to the whole renderer, the other to the item's material.
bool HasOwnValues(const DrawItem& item, const Shader& shader) {
    bool hasOwn = false;
    if (!item.Renderer) return false;
    for (const int material : {-1, item.Part}) {
        const PropertyBlock* block = item.Renderer->FindBlock(material);
        if (!block) continue;
        block->ForEach([&](PropertyId id, const ShaderValue&) {
            const ShaderProperty* property = shader.Find(id);
            hasOwn = hasOwn || (property && !property->IsPerObject());
        });
    }
    return hasOwn;
}

// A Float takes one number, any other kind four. ObjectPlace counts floats from the start of the
// object's values, after the matrix.
void Write(const ShaderProperty& property, const Vector4& value, float* values) {
    float* place = values + property.ObjectPlace;
    *place = value.X;
    if (property.Kind == PropertyKind::Float) return;
    place[1] = value.Y;
    place[2] = value.Z;
    place[3] = value.W;
}

}  // namespace

const ShaderValue* BatchList::Find(const ShaderProperty& property, const DrawItem& item) {
    // Goes from the most special block to the general one and stops at the first hit. PackValues
    // writes them the other way round and lets the later overwrite the earlier, so both must keep
    // the same precedence.
    for (const int material : {item.Part, -1}) {
        const PropertyBlock* block = item.Renderer ? item.Renderer->FindBlock(material) : nullptr;
        if (const ShaderValue* value = block ? block->Find(property.Id) : nullptr) return value;
    }
    if (const ShaderValue* value = item.Material->Values().Find(property.Id)) return value;
    return ShaderGlobals::Values().Find(property.Id);
}

void BatchList::Build(const DrawList& list, DrawOrder order) {
    _batches.clear();
    _objectData.clear();
    _vertices.clear();
    // A material may have changed since the last picture while its address is the same, so its
    // packed values must be made anew.
    _packed = nullptr;
    Sort(list, order);
    for (const Entry& entry : _solid) Add(entry, list);
    // The split holds because solidity depends on the material alone within one build and Joins
    // demands the same material: the first blended item can't slip into the last solid batch.
    _solidCount = _batches.size();
    for (const Entry& entry : _blended) Add(entry, list);
}

void BatchList::Sort(const DrawList& list, DrawOrder order) {
    _solid.clear();
    _blended.clear();
    for (const DrawItem& item : list.Items()) {
        const Shader* shader = item.Material->Shader().Get();
        if (!shader) continue;
        const bool isSolid =
            order == DrawOrder::Scene && shader->Blending() == Blending::Opaque && !item.Material->IgnoreDepth();
        // Quads have their corners in the world already, so mirroring is asked of meshes only.
        const Entry entry{&item, item.Mesh && IsMirrored(item.LocalToWorld), HasOwnValues(item, *shader)};
        (isSolid ? _solid : _blended).push_back(entry);
    }
    if (order == DrawOrder::AsGiven) return;
    // By ids, not by addresses: the same picture is drawn in the same way each time.
    const auto bySurface = [](const Entry& entry) {
        const DrawItem& item = *entry.Item;
        // The renderer counts only where it has values of its own. With 0 for the rest, the same
        // mesh and material from many renderers come to lie side by side and can be joined.
        return std::tuple(item.Material->InstanceId(), entry.HasOwnValues ? item.Renderer->InstanceId() : 0,
                          item.Mesh ? item.Mesh->InstanceId() : 0, item.Part, entry.IsMirrored);
    };
    std::ranges::stable_sort(_solid, {}, bySurface);
    const auto byPlace = [](const Entry& entry) {
        // What ignores depth comes last, then higher sorting orders come later. The minus puts far
        // things first: distances 10 and 2 become -10 and -2. Equal ones keep the order of the
        // list.
        return std::tuple(entry.Item->Material->IgnoreDepth(), entry.Item->SortingOrder, -entry.Item->Distance);
    };
    std::ranges::stable_sort(_blended, {}, byPlace);
}

void BatchList::Add(const Entry& entry, const DrawList& list) {
    const DrawItem& item = *entry.Item;
    const Shader& shader = *item.Material->Shader();
    // Matrix and values are appended before it is known whether the item joins, because Joins
    // compares them as the end of the array.
    const size_t start = _objectData.size();
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 4; ++column) _objectData.push_back(item.LocalToWorld.At(row, column));
    }
    PackValues(item, shader);

    if (!Joins(entry, shader)) {
        _batches.push_back({.Item = &item,
                            .FirstNumber = static_cast<int>(start),
                            .FirstVertex = static_cast<int>(_vertices.size()),
                            .IsMirrored = entry.IsMirrored,
                            .HasOwnValues = entry.HasOwnValues});
    } else if (!item.Mesh) {
        _objectData.resize(start);  // quads stand in the world already, and their values are equal
    }
    Batch& batch = _batches.back();
    // Counts items for quads as well, though joined quads share one set of data.
    ++batch.ObjectCount;
    if (item.Mesh) return;
    const auto first = list.Vertices().begin() + item.FirstVertex;
    // Copied in the sorted order, which may differ from the list's, so that the corners of a batch
    // lie in one run.
    _vertices.insert(_vertices.end(), first, first + item.VertexCount);
    batch.VertexCount += item.VertexCount;
}

// Expects the data of the entry to be the last in _objectData. Meshes may differ in it, as each
// object keeps its own; quads join only if theirs equals that of the batch's first item.
bool BatchList::Joins(const Entry& entry, const Shader& shader) const {
    if (_batches.empty()) return false;
    const Batch& last = _batches.back();
    const DrawItem& item = *entry.Item;
    if (entry.HasOwnValues || last.HasOwnValues || last.Item->Material != item.Material ||
        last.Item->Mesh != item.Mesh || last.Item->Part != item.Part || last.Item->Picture != item.Picture ||
        last.IsMirrored != entry.IsMirrored) {
        return false;
    }
    if (item.Mesh) return true;
    // With two vectors for each object this is 12 + 8 = 20 floats: three matrix rows of four, then
    // the values.
    const size_t length = 12 + static_cast<size_t>(shader.ObjectVectors()) * 4;
    const auto present = _objectData.end() - static_cast<std::ptrdiff_t>(length);
    return std::equal(present, _objectData.end(), _objectData.begin() + last.FirstNumber);
}

// Appends the values of one object: the material's as a base, then the blocks, shadows, cut plane
// and tint on top. The base is worked out once for a run of items with the same material.
void BatchList::PackValues(const DrawItem& item, const Shader& shader) {
    if (_packed != item.Material) {
        _packed = item.Material;
        _materialValues.assign(static_cast<size_t>(shader.ObjectVectors()) * 4, 0);
        // An item without a renderer makes Find skip the blocks, so the base holds nothing that
        // belongs to a single object.
        DrawItem plain;
        plain.Material = item.Material;
        for (const ShaderProperty& property : shader.Properties()) {
            if (!property.IsPerObject()) continue;
            const ShaderValue* value = Find(property, plain);
            Write(property, value ? value->Numbers : property.Default, _materialValues.data());
        }
    }
    const size_t start = _objectData.size();
    _objectData.insert(_objectData.end(), _materialValues.begin(), _materialValues.end());
    // Taken after the insertion, which may move the whole array.
    float* values = _objectData.data() + start;
    if (!item.Renderer) return;
    const auto write = [&](PropertyId id, const auto& change) {
        const ShaderProperty* property = shader.Find(id);
        if (property && property->IsPerObject()) change(*property);
    };
    // The whole renderer's block comes first, so that the one for this material overwrites it.
    for (const int material : {-1, item.Part}) {
        const PropertyBlock* block = item.Renderer->FindBlock(material);
        if (!block) continue;
        block->ForEach([&](PropertyId id, const ShaderValue& value) {
            write(id, [&](const ShaderProperty& property) { Write(property, value.Numbers, values); });
        });
    }
    // Comes after the blocks, so a renderer that takes no shadows overrides a value set there.
    if (!item.Renderer->ReceiveShadows()) {
        write(ReceiveShadows, [&](const ShaderProperty& property) { values[property.ObjectPlace] = 0; });
    }
    if (const std::optional<Vector4> plane = DissolveQuad::PlaneFor(*item.Renderer)) {
        write(CutPlane, [&](const ShaderProperty& property) { Write(property, *plane, values); });
    }
    if (item.Tint != Color::White) {
        write(TintColor, [&](const ShaderProperty& property) {
            // Multiplies what stands there by now, a block's colour included: a red of 0.5 under a
            // tint of 0.5 becomes 0.25. It touches four numbers, so the property must have that
            // many.
            const float tint[] = {item.Tint.R, item.Tint.G, item.Tint.B, item.Tint.A};
            for (int i = 0; i < 4; ++i) values[property.ObjectPlace + i] *= tint[i];
        });
    }
}

}  // namespace engine

/*
 * Checks that renderers below a group are drawn as one combined mesh and get their own drawing
 * back afterwards. The first test works on a single SimpleMeshCombine, the second drives two
 * through their master. Scenes are built from JSON without meshes, so each test gives its
 * renderers a triangle and materials before it combines.
 */
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"
#include "game/rendering/combine/SimpleMeshCombine.h"
#include "support/TestWorld.h"

namespace game {
namespace {

// Three vertices, one unit wide and high, which keeps the counts and bounds below easy to follow.
Ptr<Mesh> Triangle() { return Mesh::Make({.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, .Indices = {0, 1, 2}}); }

TEST(MeshCombine, DrawsManyAsOneAndGivesThemBack) {
    TestWorld world;
    const Ref<SceneObject> group = world.Build(R"({ "name": "Group", "position": [5, 0, 0], "components":
        [{ "type": "SimpleMeshCombine" }], "children": [
        { "name": "A", "position": [1, 0, 0], "components": [{ "type": "MeshRenderer" }], "children":
            [{ "name": "Nested", "components": [{ "type": "MeshRenderer" }] }] },
        { "name": "B", "components": [{ "type": "MeshRenderer" }] },
        { "name": "Hidden", "components": [{ "type": "MeshRenderer", "enabled": false }] }] })");
    const Ptr<Material> stone = Material::Make(nullptr);
    const Ptr<Material> wood = Material::Make(nullptr);
    for (const char* name : {"A", "Nested", "B", "Hidden"}) {
        const Ref<MeshRenderer> renderer = group->FindBelow(name)->Get<MeshRenderer>();
        renderer->SetMesh(Triangle());
        // Only B is of wood, so three visible sources end up with two materials.
        renderer->SetSharedMaterials({name == std::string("B") ? wood : stone});
    }

    const Ref<SimpleMeshCombine> combine = group->Get<SimpleMeshCombine>();
    for (int i = 0; i < 2; ++i) combine->CombineMeshes();  // anew from the sources, not from its own result
    const Ref<MeshRenderer> all = group->FindBelow("_Combined Mesh [Group]")->Get<MeshRenderer>();
    EXPECT_EQ(all->SharedMaterials(), (std::vector{stone, wood}));
    // A, Nested and B bring three vertices each. Hidden is switched off and stays out, and the
    // second round adds nothing.
    EXPECT_EQ(combine->VertexCount(), 9);
    // The group stands at 5, A at 1 within it, and the triangle reaches 1 further: 7.
    EXPECT_EQ(all->WorldBounds().Max().X, 7);
    EXPECT_FALSE(group->FindBelow("Nested")->Get<MeshRenderer>()->Enabled());

    combine->SetShowingCombined(false);
    EXPECT_TRUE(group->FindBelow("B")->Get<MeshRenderer>()->Enabled());
    DestroyNow(*group->FindBelow("B"));  // releasing goes on with the others
    combine->Release();
    EXPECT_FALSE(combine->IsCombined());
    EXPECT_TRUE(group->FindBelow("A")->Get<MeshRenderer>()->Enabled());
    // Was off before combining, so releasing mustn't switch it on.
    EXPECT_FALSE(group->FindBelow("Hidden")->Get<MeshRenderer>()->Enabled());
}

TEST(MeshCombine, DrivesSeveralAtOnce) {
    TestWorld world;
    const Ref<SceneObject> place = world.Build(R"({ "components": [{ "type": "SimpleMeshCombineMaster" }], "children": [
        { "name": "Left", "components": [{ "type": "SimpleMeshCombine" }], "children": [
            { "name": "Stone", "components": [{ "type": "MeshRenderer" }] },
            { "name": "Flower", "components": [{ "type": "SkinnedRenderer" }] }] },
        { "name": "Right", "components": [{ "type": "SimpleMeshCombine" }], "children": [
            { "name": "Stone", "components": [{ "type": "MeshRenderer" }] }] }] })");
    const Ptr<Material> stone = Material::Make(nullptr);
    for (const Ref<MeshRenderer>& renderer : place->GetAllBelow<MeshRenderer>()) {
        renderer->SetMesh(Triangle());
        renderer->SetSharedMaterials({stone});
    }
    const Ref<MeshRenderer> source = place->FindBelow("Right")->FindBelow("Stone")->Get<MeshRenderer>();
    // A property block on the source shows which way of combining carries it over.
    PropertyBlock worn;
    worn.SetFloat("Wear", 1);
    source->SetBlock(worn, 0);

    SimpleMeshCombineMaster& master = *place->Get<SimpleMeshCombineMaster>();
    const auto all = place->GetAllBelow<SimpleMeshCombine>();
    const auto combined = [&place] { return place->FindBelow("_Combined Mesh [Right]"); };
    master.CombineAll(true, all);
    EXPECT_TRUE(place->FindBelow("Flower")->Get<MeshRenderer>()->Enabled()) << "it goes on moving";
    const Ref<SceneObject> first = combined();
    EXPECT_TRUE(first->Get<MeshRenderer>()->Block(0).IsEmpty());
    master.CombineAll(true, all);
    // Combining again keeps the object that is there.
    EXPECT_EQ(combined(), first);
    master.CombineWithPropertyBlockAll(true, all);
    // Combining with property blocks builds a new object, and the reference to the old one becomes
    // empty.
    EXPECT_FALSE(first);
    EXPECT_FALSE(combined()->Get<MeshRenderer>()->Block(0).IsEmpty());
    EXPECT_FALSE(source->Enabled());

    DestroyNow(*place->FindBelow("Left"));
    // The list still holds the destroyed Left; the master has to pass over it and release Right.
    master.CombineAll(false, all);
    EXPECT_FALSE(combined());
    EXPECT_TRUE(source->Enabled());
}

}  // namespace
}  // namespace game

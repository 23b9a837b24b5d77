/*
 * Checks how values reach a shader and how objects are grouped for drawing, by looking at data
 * instead of pixels. Paint supplies a small shader whose declared values the material, renderer
 * and batch tests set and read back. The batch tests collect renderers in a DrawList and ask
 * BatchList how it groups them or which value wins. Shader globals and render settings are shared
 * between tests, so a test that changes them clears them at its end.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/drawing/BatchList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/ShaderGlobals.h"
#include "engine/drawing/ShaderVariants.h"
#include "support/TestWorld.h"

namespace engine {

namespace {

// The word each marks values that can differ between objects within one draw call, here _Color and
// _Blend. _Size lacks it, so objects with different sizes need separate calls; the batch test
// rests on this difference.
Ptr<Shader> Paint() {
    return Shader::FromText("Paint",
                            "#pragma keyword _EMISSION\n"
                            "#pragma value Color _Color = 1 1 1 1 each\n"
                            "#pragma value Float _Blend = 0.25 each\n"
                            "#pragma value Float _Size = 2\n"
                            "#pragma value Texture _MainTex\n"
                            "#pragma value Vector _MainTex_ST = 1 1 0 0\n");
}

}  // namespace

TEST(Material, WhatTheShaderLacksIsIgnored) {
    const auto material = Material::Make(Paint());
    material->SetFloat("_Size", 5);
    material->SetFloat("_Weight", 5);
    // The offset has no slot of its own: it goes into the last two numbers of _MainTex_ST, behind
    // the scale, which gives (1, 1, 0.5, 0) below.
    material->SetTextureOffset("_MainTex", {0.5f, 0});
    EXPECT_EQ(material->GetFloat("_Size"), 5);
    EXPECT_EQ(material->GetFloat("_Blend"), 0.25f);  // the shader's own
    EXPECT_EQ(material->GetFloat("_Weight"), 0);
    EXPECT_EQ(material->GetColor("_Shade"), Color::White);
    EXPECT_FALSE(material->GetTexture("_Other"));
    EXPECT_EQ(material->KindOf("_Weight"), PropertyKind::None);
    EXPECT_EQ(material->KindOf("_MainTex"), PropertyKind::Texture);
    EXPECT_EQ(material->GetVector("_MainTex_ST"), Vector4(1, 1, 0.5f, 0));

    // Another shader that takes less, and back again.
    const Ptr<Shader> paint = material->Shader();
    // Plain doesn't know _Size, so the material no longer reports it. The value has to survive
    // unseen, because 5 is expected again once the first shader is back.
    material->SetShader(Shader::FromText("Plain", "#pragma value Float _Blend = 0\n"));
    EXPECT_FALSE(material->Has("_Size"));
    material->SetShader(paint);
    EXPECT_EQ(material->GetFloat("_Size"), 5);
}

TEST(Shader, FaultyFirstLinesAreTold) {
    for (const auto& [line, words] : {std::pair("#pragma blending Milky", "Milky"),
                                      {"#pragma value Number _A", "Number"},
                                      {"#pragma value Texture _A each", "only floats"},
                                      {"#pragma value Float _A = much", "much"},
                                      {"#pragma colour red", "colour"},
                                      {"#pragma depth deep", "deep"}}) {
        try {
            Shader::FromText("Faulty", std::string("// fine\n") + line + "\n");
            ADD_FAILURE() << line;
        } catch (const std::exception& exception) {
            EXPECT_THAT(exception.what(),
                        testing::AllOf(testing::HasSubstr("Faulty, line 2"), testing::HasSubstr(words)));
        }
    }
}

TEST(Renderer, OwnMaterialsAreCopiesThatGoWithIt) {
    TestWorld world;
    const auto renderer = world.Spawn<MeshRenderer>("Cube");
    const auto shared = Material::Make(Paint());
    shared->SetFloat("_Size", 7);
    renderer->SetSharedMaterials({shared, nullptr});
    // The first request makes the copies and later ones must return the same objects, or changes
    // made through an earlier reference would be lost. The copy starts with the shared value 7,
    // and setting 8 on it leaves the shared material at 7.
    const Ref<Material> own = renderer->OwnMaterials()[0];
    EXPECT_EQ(renderer->OwnMaterials()[0].Get(), own.Get());
    EXPECT_EQ(own->GetFloat("_Size"), 7);
    own->SetFloat("_Size", 8);
    EXPECT_EQ(shared->GetFloat("_Size"), 7);
    EXPECT_EQ(renderer->MaterialInUse(0), own.Get());
    DestroyNow(renderer->Owner());
    // A Ref doesn't keep its target alive: it turns false once the renderer, and its copy of the
    // material with it, is gone.
    EXPECT_FALSE(own);
}

TEST(Batches, OnlyWhatLooksDifferentIsDrawnApart) {
    TestWorld world;
    const Ptr<Mesh> cube = Mesh::Make(BuildSolids({{}}));
    const auto material = Material::Make(Paint());
    std::vector<Ref<MeshRenderer>> cubes;
    for (int i = 0; i < 10; ++i) {
        cubes.push_back(world.Spawn<MeshRenderer>("Cube"));
        cubes.back()->SetMesh(cube);
        cubes.back()->SetSharedMaterials({material});
    }
    BatchList batches;
    DrawList list;
    // Repeats collecting and grouping from scratch, so each change to a cube shows in the next
    // list of counts, with one number for each batch.
    const auto sizes = [&] {
        list.Begin({});
        for (const auto& renderer : cubes) renderer->Draw(list);
        batches.Build(list);
        std::vector<int> counts;
        for (const Batch& batch : batches.Solid()) counts.push_back(batch.ObjectCount);
        return counts;
    };
    EXPECT_THAT(sizes(), testing::ElementsAre(10));

    PropertyBlock block;
    block.SetFloat("_Blend", 0.5f);  // kept for each object
    cubes[3]->SetBlock(block);
    EXPECT_THAT(sizes(), testing::ElementsAre(10));
    block.SetFloat("_Size", 3);  // one for the whole call
    cubes[3]->SetBlock(block);
    EXPECT_THAT(sizes(), testing::ElementsAre(9, 1));
    // Cube 3 has to join the others again, or it would stay a batch of its own beside the mirrored
    // cube 4 and the counts would be 8, 1 and 1.
    cubes[3]->SetBlock({});
    cubes[4]->Owner().Transform().SetLocalScale({1, 1, -1});  // turned inside out
    EXPECT_THAT(sizes(), testing::UnorderedElementsAre(9, 1));
    // Cube 4 stays apart, now also through its own material. Cube 5 has no mesh and cube 6 no
    // material, so neither is drawn: 10 - 3 = 7 remain together.
    cubes[4]->OwnMaterials();
    cubes[5]->SetMesh(nullptr);
    cubes[6]->SetSharedMaterials({nullptr});
    EXPECT_THAT(sizes(), testing::UnorderedElementsAre(7, 1));
}

TEST(Batches, TheNearestSayDecidesAValue) {
    TestWorld world;
    const auto renderer = world.Spawn<MeshRenderer>("Cube");
    const auto material = Material::Make(Paint());
    renderer->SetMesh(Mesh::Make(BuildSolids({{}})));
    renderer->SetSharedMaterials({material});
    DrawList list;
    // Returns -1 when no source sets the value, which tells the shader's default of 2 apart from a
    // value of 2 set on the material.
    const auto size = [&] {
        list.Begin({});
        renderer->Draw(list);
        const ShaderValue* value = BatchList::Find(*material->Shader()->Find("_Size"), list.Items()[0]);
        return value ? value->Numbers.X : -1;
    };
    PropertyBlock block;
    EXPECT_EQ(size(), -1);  // the shader's default
    // From here on each step adds a stronger source and leaves the weaker ones in place. The order
    // is global, material, block of the whole renderer, block of one material slot.
    ShaderGlobals::SetFloat("_Size", 1);
    EXPECT_EQ(size(), 1);
    material->SetFloat("_Size", 2);
    EXPECT_EQ(size(), 2);
    block.SetFloat("_Size", 3);
    renderer->SetBlock(block);
    EXPECT_EQ(size(), 3);
    block.SetFloat("_Size", 4);
    renderer->SetBlock(block, 0);
    EXPECT_EQ(size(), 4);
    ShaderGlobals::Values().Clear();
}

TEST(ShaderVariants, AreWarmedUpStepByStep) {
    ShaderVariants variants;
    EXPECT_FALSE(variants.WarmUpNext(10));
    for (int i = 0; i < 25; ++i) variants.Add({Paint(), {"_EMISSION"}});
    // Of 25 entries, 15 are left after this call and 5 after the next. The third call finishes
    // them and returns false, so the result means that work remains.
    EXPECT_TRUE(variants.WarmUpNext(10));
    EXPECT_TRUE(variants.WarmUpNext(10));
    EXPECT_FALSE(variants.WarmUpNext(10));
}

TEST(Quality, ExpensivePartsWait) {
    Quality quality(
        {{.Name = "Low", .ShadowDistance = 0, .Msaa = 0}, {.Name = "High", .ShadowDistance = 80, .Msaa = 4}});
    // Level 7 is past the end and becomes the last one, 1. With false, shadows change at once but
    // Msaa keeps its old value of 0.
    quality.Set(7, false);
    EXPECT_EQ(quality.Level(), 1);
    EXPECT_EQ(quality.Name(quality.Level()), "High");
    EXPECT_EQ(quality.ShadowDistance(), 80);
    EXPECT_EQ(quality.Msaa(), 0);
    // The level is already 1, yet the call must not be skipped: it applies the Msaa that was held
    // back. An uneven request such as 3 later falls to 2.
    quality.Set(1, true);
    EXPECT_EQ(quality.Msaa(), 4);
    quality.SetMsaa(3);
    EXPECT_EQ(quality.Msaa(), 2);
}

TEST(RenderSettings, ANewSceneBringsItsOwn) {
    // Stands for an object that changes the settings while its scene is torn down. The new scene's
    // settings must be applied after that, or Green would end up with black fog.
    struct WritesBack final : Component {
        void OnDestroy() override { RenderSettings::Current().FogColor = Color::Black; }
    };
    TestWorld world;
    const std::filesystem::path root = Files::DataFolder() / "content";
    for (const auto& [name, fog] : {std::pair("Red", "FF0000"), {"Green", "00FF00"}}) {
        Files::Write(
            root / "Scenes" / (std::string(name) + ".json"),
            std::string(R"({"settings": {"type": "SceneRenderSettings", "Fog": true, "FogColor": ")") + fog + "\"}}");
    }
    AssetStore::Current().AddRoot(root);
    const auto enter = [&](std::string_view name) {
        Scenes::LoadAsync(name)->Activate();
        // The frame lets the change of scene finish before the colour is read.
        world.Frame();
        return RenderSettings::Current().FogColor;
    };
    EXPECT_EQ(enter("Red"), Color(1, 0, 0, 1));
    EXPECT_TRUE(RenderSettings::Current().Fog);
    world.Spawn<WritesBack>("Raid");
    EXPECT_EQ(enter("Green"), Color(0, 1, 0, 1));
    RenderSettings::Current() = {};
}

}  // namespace engine

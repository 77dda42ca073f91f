/*
 * Checks aids for developers: components that hide objects or turn logging off when a prefab comes
 * to life, a frame counter that outlives its scene, and buttons that try out vibrations. The
 * prefabs and scenes are written as JSON first and then loaded through the content system.
 */
#include "framework/spare/DebugTools.h"

#include "Support.h"
#include "engine/content/Content.h"
#include "framework/debug/Logs.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// Keeps each vibration in the order it came, so a test can compare the whole sequence. The other
// answers are fixed or empty.
struct ShakenDevice : Device {
  std::vector<Haptic> felt;
  std::string Id() override { return "device-1"; }
  std::string AppVersion() override { return "1.5.0"; }
  void OpenLink(const std::string&) override {}
  void Vibrate(Haptic pattern) override { felt.push_back(pattern); }
  void Quit() override {}
};

class DebugToolsTest : public EngineTest {};

TEST_F(DebugToolsTest, WhatIsForDevelopersIsOutOfSight) {
  WriteContent("Prefabs/Tools", R"({"DisableAllDebug": {}, "children": [
    {"name": "kept", "DisableOnEditor": {}},
    {"name": "sketch", "DisableOnEditor": {"turnOnEditor": true}},
    {"name": "mode", "TestModeController": {}, "children": [{"name": "testObject"}]},
    {"name": "counter", "Fps": {}, "children": [{"name": "value", "Text": {}}]}]})");
  // Turned on first, so that finding it off proves the prefab did it, and did it while being
  // instantiated, as no step runs in between.
  Logs::Settings::CoreLogEnable = true;
  SceneObject* tools = Instantiate(Assets::Template("Prefabs/Tools"));
  EXPECT_FALSE(Logs::Settings::CoreLogEnable);
  // DisableOnEditor switches its object off here only with turnOnEditor set. "testObject" and
  // "value" are children, switched off by the component on their parent.
  for (auto [name, seen] : {std::pair{"kept", true}, {"sketch", false}, {"testObject", false}, {"value", false}})
    EXPECT_EQ(tools->Find(name)->activeSelf(), seen) << name;
}

TEST_F(DebugToolsTest, TheFrameCounterGoesAlongIntoTheNextScene) {
  WriteContent("Scenes/Index", R"(["One"])");
  WriteContent("Scenes/One", R"({"roots": []})");
  WriteContent("Prefabs/Lasting", R"({"DontDestroyOnLoad": {}})");
  // Held as Refs, so that an object lost in the scene change shows up as an empty one.
  const Ref<SceneObject> lasting = Instantiate(Assets::Template("Prefabs/Lasting"));
  const Ref<Text> shown = (new SceneObject("counter"))->Add<Text>();
  shown->object->Add<UniFPSCounter>();
  World::LoadNow(0);
  // Steps of 0.05 s make 20 frames a second. Eleven of them cover 0.55 s, by which time the
  // counter has written its text.
  for (int i = 0; i < 11; i++) game->Step(0.05f);
  EXPECT_TRUE(lasting);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->text, "20.0 fps");
}

TEST_F(DebugToolsTest, EachButtonShakesTheDeviceInItsOwnWay) {
  WriteContent("Prefabs/Panel", R"({"TestVibrate": {}, "children": [
    {"name": "vSelectionButton", "ButtonBase": {}}, {"name": "vFailButton", "ButtonBase": {}},
    {"name": "vSuccessButton", "ButtonBase": {}}]})");
  const auto device = std::make_shared<ShakenDevice>();
  Use().device = device;
  SceneObject* panel = Instantiate(Assets::Template("Prefabs/Panel"));
  game->Step();
  // The buttons are clicked in the order the JSON lists them, which is the order expected in felt.
  for (SceneObject* button : panel->children()) button->Need<ButtonBase>()->InvokeOnClick();
  using enum Device::Haptic;
  EXPECT_EQ(device->felt, (std::vector{Selection, Failure, Success}));
}

}  // namespace Vastel

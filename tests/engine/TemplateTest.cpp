/*
 * Turns JSON files into objects, components and data assets, and checks what is bound, shared or
 * reported. A test writes its files with WriteContent, loads them through Assets and mostly works
 * on a copy made by Instantiate. Window and Table are made up for this purpose, and their field
 * lists say which members a file may set. For faulty files the messages are announced with Expect
 * before the load that brings them, and what is left of the file must still work.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

using namespace engine;

namespace {

enum class Mood { Calm, Angry };
struct Prize {
  int id = 0;
  float chance = 1;
};
// Names the members that a file may fill, for a plain struct that is no component.
RECORD(Prize, id, chance)

struct Window : Component {
  Ref<Text> title, missing;
  Optional<Text> note;
  Ref<SceneObject> row;
  std::vector<Ref<Text>> labels;
  std::vector<Prize> prizes;
  Mood mood = Mood::Calm;
  float delay = 1;
  // Counts the calls of WhenCreated. It is left out of the field list, so no file can set it.
  int created = 0;
  void WhenCreated() override { created++; }
};
FIELDS(Window, Component, title, missing, note, row, labels, prizes, mood, delay)

struct Table : DataAsset {
  std::vector<int> prices;
  // May point back to the table it came from, as two tables in a test do.
  Ref<Table> next;
  Ref<SceneObject> effect;
  int loads = 0;
  void WhenLoaded() override { loads++; }
};
FIELDS(Table, DataAsset, prices, next, effect)

}  // namespace

class TemplateTest : public EngineTest {};

TEST_F(TemplateTest, BuildsObjectsWithBoundWidgetsAndStandIns) {
  // Nothing names the widgets for the window: title and row are found as children of the same
  // name, and labels takes the children below the child called labels.
  WriteContent("Prefabs/Window", R"({
    "Window": {"prizes": [{"id": 7, "chance": 0.5}], "mood": "Angry"},
    "children": [
      {"name": "title", "Text": {"text": "HELLO"}},
      {"name": "row", "active": false, "Text": {}},
      {"name": "labels", "children": [{"name": "a", "Text": {}}, {"name": "b", "Text": {}}]}
    ]})");
  Window* prototype = Assets::Template<Window>("Prefabs/Window");
  ASSERT_TRUE(prototype);
  // A template is only a pattern. WhenCreated runs for the copy and not for the template.
  EXPECT_EQ(prototype->created, 0);
  Window* window = Instantiate(prototype);
  ASSERT_TRUE(window);
  EXPECT_EQ(window->created, 1);
  EXPECT_EQ(window->title->text, "HELLO");
  EXPECT_EQ(window->title->object->parent(), window->object);
  EXPECT_EQ(window->labels.size(), 2u);
  EXPECT_EQ(window->prizes[0].id, 7);
  EXPECT_EQ(window->mood, Mood::Angry);
  EXPECT_FALSE(window->note);
  ASSERT_TRUE(window->missing);
  EXPECT_FALSE(window->missing->object->IsActive());
  SceneObject* row = Instantiate(window->row.get(), window->object);  // part of a copy serves as a template too
  EXPECT_TRUE(row->Get<Text>());
}

TEST_F(TemplateTest, SharedPiecesTakeChangesAndKeepTheirInsidesToThemselves) {
  WriteContent("Prefabs/Button", R"({"Text": {"size": 20}, "children": [{"name": "label", "Text": {"text": "?"}}]})");
  // "use" brings in a piece, "set" changes what is inside it by the child's name, and a component
  // written beside them is merged with the piece's own. "repeat" makes numbered copies. A path
  // with a dot reaches a widget inside a piece.
  WriteContent("Prefabs/Screen", R"({"children": [
      {"name": "yes", "use": "Prefabs/Button", "set": {"label": {"Text": {"text": "YES"}}}, "Text": {"text": "root"}},
      {"name": "slot", "use": "Prefabs/Button", "repeat": 3},
      {"name": "window", "Window": {"title": "inner.label"}, "children": [{"name": "inner", "use": "Prefabs/Button"}]}
    ]})");
  SceneObject* screen = Instantiate(Assets::Template("Prefabs/Screen"));
  ASSERT_TRUE(screen);
  SceneObject* yes = screen->Find("yes");
  EXPECT_EQ(yes->Find("label")->Get<Text>()->text, "YES");
  EXPECT_EQ(yes->Get<Text>()->text, "root");
  // Only the text was given anew, so the size of 20 from the shared button remains.
  EXPECT_EQ(yes->Get<Text>()->size, 20);
  EXPECT_TRUE(screen->Find("slot2"));
  // The change made for yes has not reached the shared piece: another use of it still shows "?".
  EXPECT_EQ(screen->Find("window")->Get<Window>()->title->text, "?");
}

TEST_F(TemplateTest, DataAssetsAreSharedAndMayReferToEachOther) {
  WriteContent("Datas/Table", R"({"prices": [1, 2, 3], "next": "Datas/All:second"})");
  // One file may hold several assets, each giving its class, and they are addressed as file:name.
  // These two tables refer to each other in a circle, so loading must not start the first one
  // again when it comes round.
  WriteContent("Datas/All", R"({"assets": {"second": {"class": "Table", "next": "Datas/Table"}}})");
  auto* table = Assets::Get<Table>("Datas/Table");
  ASSERT_TRUE(table);
  EXPECT_EQ(table, Assets::Get<Table>("Datas/Table"));
  EXPECT_EQ(table->next->next, table);
  EXPECT_EQ(table->loads, 1);
}

TEST_F(TemplateTest, MistakesAreToldWithTheirPlaceAndTheRestStands) {
  WriteContent("Datas/Broken", "{\n\"prices\": [1,,]}");
  WriteContent("Datas/Table", "{\n\"prices\": \"none\",\n\"wrong\": 1}");
  Expect("Datas/Broken.json, line 2");
  Expect("Datas/Table.json, line 2: prices needs a list");
  Expect("Datas/Table.json, line 3: Table has no field wrong");
  Expect("Prefabs/None.json is missing");
  // A file that is no JSON gives nothing at all. In the other one just the wrong fields are
  // dropped and the table stands.
  EXPECT_FALSE(Assets::Get<Table>("Datas/Broken"));
  EXPECT_TRUE(Assets::Get<Table>("Datas/Table"));
  EXPECT_FALSE(Assets::Template("Prefabs/None"));
  EXPECT_FALSE(Assets::Template("Prefabs/None"));  // told once
}

TEST_F(TemplateTest, WhatHasTheWrongShapeIsLeftOut) {
  WriteContent("Prefabs/Piece", R"({"children": [{"name": "label"}]})");
  // The piece of JSON to put in, and what has to be told about it. In the case with the mood the
  // child has no name, so its path begins with "object".
  const std::pair<const char*, const char*> cases[] = {
      {R"("name": 5)", "name needs a text"},
      {R"("active": "no")", "active needs true or false"},
      {R"("use": [])", "use needs a text"},
      {R"("repeat": -1)", "repeat needs a number"},
      {R"("children": [3])", "children needs a list"},
      {R"("Text": "HELLO")", "Text needs {...}"},
      {R"("Window": {"mood": 7})", "object.Window.mood is no value of this kind"},
      {R"("use": "Prefabs/Piece", "set": {"label": 1})", "label needs {...}"},
      {R"("use": "Prefabs/Piece", "set": {"label": {"tag": 1}})", "tag needs a text"},
  };
  for (int number = 0; auto [wrong, told] : cases) {
    const std::string path = Fmt("Prefabs/Case{0}", number++);
    WriteContent(path, std::string("{\"children\": [\n{") + wrong + "}, {\"name\": \"sound\"}]}");
    Expect(Fmt("{0}.json, line 2: {1}", path, told));
    SceneObject* copy = Instantiate(Assets::Template(path));
    EXPECT_TRUE(copy && copy->Find("sound")) << wrong;
  }
}

TEST_F(TemplateTest, AMistakeInASharedPieceIsToldWhereItStands) {
  WriteContent("Prefabs/Piece", "{\"children\": [\n{\"name\": \"label\", \"Text\": {\n\"size\": \"big\"}}]}");
  WriteContent("Prefabs/Screen", R"({"use": "Prefabs/Piece"})");
  // The message names the shared file and its line, not the screen that uses it. The path then
  // leads from the child to the field.
  Expect("Prefabs/Piece.json, line 3: label.Text.size needs a number");
  EXPECT_TRUE(Assets::Template("Prefabs/Screen"));
}

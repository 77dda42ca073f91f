/*
 * Checks how texts are looked up, shown on labels and switched between languages, using small XML
 * files written into the content folder. English comes from the texts in the code or on the
 * labels, so its file is empty; French carries the translations and the awkward entries. Each test
 * gets a fresh system and changes its language, then asks the static lookups or reads labels, some
 * of which follow the change by themselves.
 */
#include <filesystem>
#include <fstream>

#include "Support.h"
#include "framework/core/Constant.h"
#include "framework/core/Extension.h"
#include "framework/spare/LabelGroups.h"
#include "framework/text/LanguageSystem.h"
#include "framework/text/Translated.h"

using namespace Vastel;

class LanguageTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    // Russian has no Active entry, so it counts as not offered when a stored language is loaded.
    WriteContent("Datas/LanguageSetting", R"({"class": "LanguageSetting", "langauges": [
        {"Type": "en", "Active": true}, {"Type": "fr", "Active": true}, {"Type": "ru"}]})");
    WriteLanguage("en", "");
    // The items test the reading: spaces around key and text are dropped, the later of two equal
    // keys wins, an inner tag leaves its text behind, and an element that is no item must do no
    // harm.
    WriteLanguage("fr", R"(<item key=" k ">Salut
</item><item key="twice">un</item><item key="twice">deux</item><note>x</note><item key="br">a(n)b</item>
<item key="Big Bite">Mor<b>su</b>re</item><item key="day">Jour {0}</item>)");
    system = (new SceneObject("LanguageSystem"))->Add<LanguageSystem>();
  }
  // Can be called again in the middle of a test, before a change to that language reads the file.
  void WriteLanguage(const std::string& name, const std::string& items) {
    std::filesystem::create_directories(contentFolder + "/Languages");
    std::ofstream(contentFolder + "/Languages/" + name + ".xml")
        << "<?xml version=\"1.0\"?>\n<language>" << items << "</language>";
  }
  Ref<LanguageSystem> system;
};

TEST_F(LanguageTest, LooksUpTextsInEveryLanguageButEnglish) {
  EXPECT_EQ(Language::GetKey("k", "Hi"), "Hi");
  system->ChangeLanguage(Languages::fr);
  EXPECT_EQ(Language::GetKey("k", "Hi"), "Salut");
  EXPECT_EQ(Language::GetKey("twice", "Hi"), "deux");
  // A key that French lacks comes back as the key itself, while an empty key gives the default
  // text.
  EXPECT_EQ(Language::GetKey("other", "Hi"), "other");
  EXPECT_EQ(Language::GetKey("", "Hi"), "Hi");
  EXPECT_EQ(Constant::NotEnoughCrystal(), "noti_notenoughcrystal");
  EXPECT_EQ(Translated("Big Bite"), "Morsure");
  // Here the English text is the key, so a missing translation leaves it readable.
  EXPECT_EQ(Translated("Small Bite"), "Small Bite");
  system->ChangeLanguage(Languages::en);
  EXPECT_EQ(Translated("Big Bite"), "Big Bite");
  EXPECT_EQ(Language::GetKey("k", "Hi"), "Hi");
  EXPECT_EQ(Constant::NotEnoughCrystal(), "Not enough Crystal!");
  // Every {int} is replaced by the same number.
  EXPECT_EQ(Language::ReplaceString(5, "{int} of {int}"), "5 of 5");
}

TEST_F(LanguageTest, LabelsFollowTheLanguageThereAndBack) {
  auto make = [](const char* key, const char* text) {
    auto* object = new SceneObject(key);
    object->Add<Text>()->text = text;
    auto* label = object->Add<LabelLanguages>();
    label->key = key;
    return label;
  };
  LabelLanguages *hello = make("k", "Hi"), *broken = make("br", "a(n)b");
  // With this set, "(n)" in the translated text becomes a line break.
  broken->setRickText = true;
  game->Step();
  EXPECT_EQ(hello->text->text, "Hi");
  system->ChangeLanguage(Languages::fr);
  EXPECT_EQ(hello->text->text, "Salut");
  EXPECT_EQ(broken->text->text, "a\nb");
  // Changes the key and adds an ending to the translation: "deux" and "!".
  hello->SetText("twice", "!");
  EXPECT_EQ(hello->text->text, "deux!");
  system->ChangeLanguage(Languages::en);
  // English restores the text the label began with, in spite of the new key and ending.
  EXPECT_EQ(hello->text->text, "Hi");
}

TEST_F(LanguageTest, AGroupOfLabelsFollowsTogether) {
  WriteContent("Prefabs/Page", R"({"children": [
      {"name": "known", "Text": {"text": "Hi"}}, {"name": "unknown", "Text": {"text": "Free"}},
      {"name": "own", "Text": {"text": "Hi"}, "LabelLanguages": {"key": "k"}}],
    "LanguageElement": {"Elements": [{"Key": "k", "Label": "known"}, {"Key": "other", "Label": "unknown"}]},
    "LanguageContainer": {"languages": ["own"]}})");
  SceneObject* page = Instantiate(Assets::Template("Prefabs/Page"));
  auto text = [&](const char* name) -> std::string& { return page->Find(name)->Need<Text>()->text; };
  game->Step();
  for (auto [language, known] : {std::pair{Languages::fr, "Salut"}, {Languages::en, "Hi"}}) {
    system->ChangeLanguage(language);
    EXPECT_EQ(text("known"), known);
    // French has no "other"; a label in the group then keeps its own text, where GetKey would give
    // the key.
    EXPECT_EQ(text("unknown"), "Free");
  }
  system->ChangeLanguage(Languages::fr);
  // Overwritten by hand, the text is put back by LoadAllLabel without a change of language.
  text("own") = "...";
  page->Need<LanguageContainer>()->LoadAllLabel();
  EXPECT_EQ(text("own"), "Salut");
}

TEST_F(LanguageTest, SomeTextsStayEnglishWhereALanguageLacksThem) {
  Text* label = (new SceneObject("label"))->Add<Text>();
  auto shown = [&](const char* key) {
    // The number fills {0} of the translation. The last argument is the finished English text,
    // used for English and for a missing key.
    Extension::SetLocalize(label, key, 3, "Day 3");
    return label->text;
  };
  EXPECT_EQ(shown("day"), "Day 3");
  system->ChangeLanguage(Languages::fr);
  EXPECT_EQ(shown("day"), "Jour 3");
  EXPECT_EQ(shown("other"), "Day 3");

  // A table with a column per language adds to what the file gave. The quotes keep the comma of
  // "Oui, {0}" inside its field; without them the later columns would shift.
  system->data = "no,key,vn,en,fr,ru,br\n1,other,a,b,\"Oui, {0}\",d,e";
  system->SetData();
  EXPECT_EQ(shown("other"), "Oui, 3");
}

TEST_F(LanguageTest, ABrokenLanguageChangesNothing) {
  system->ChangeLanguage(Languages::fr);
  WriteLanguage("ru", "<item>");
  WriteLanguage("sp", "<item>without a key</item>");
  // One file is not closed XML, one has an item without a key, and Ko has no file. In all three
  // cases the language in use, its texts and the stored choice must stay French.
  for (Languages bad : {Languages::ru, Languages::sp, Languages::Ko}) {
    Expect("is missing or broken");
    system->ChangeLanguage(bad);
    EXPECT_EQ(system->Type, Languages::fr);
    EXPECT_EQ(Language::GetKey("k", "Hi"), "Salut");
    EXPECT_EQ(LanguageSetting::LanguageType(), Languages::fr);
  }
}

TEST_F(LanguageTest, StartsWithTheStoredLanguageWhenItIsOffered) {
  // Nothing has been stored yet, so the start is English.
  system->LoadDataLocalLanguage();
  EXPECT_EQ(system->Type, Languages::en);
  // Russian is stored but not offered, so English is used instead. IsOn is false for English,
  // which needs no lookup.
  for (auto [stored, used] : {std::pair{Languages::fr, Languages::fr}, {Languages::ru, Languages::en}}) {
    LanguageSetting::SetLanguageType(stored);
    system->LoadDataLocalLanguage();
    EXPECT_EQ(system->Type, used);
    EXPECT_EQ(system->IsOn, used != Languages::en);
  }
}

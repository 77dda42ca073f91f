/*
 * Checks that the files of the languages on offer hold exactly the keys that GameTexts gathers,
 * with the same blanks and tags, a matching space at the end and letters that the fonts can draw.
 */
#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "Support.h"
#include "content/GameTexts.h"
#include "engine/content/Fields.h"
#include "engine/draw/Fonts.h"
#include "framework/text/LanguageSystem.h"

using namespace Vastel;

// Holds the game's real language files against all its texts.
class TranslationTest : public EngineTest {
 protected:
  // The blanks that the code fills in, and the tags.
  static std::multiset<std::string> MarksOf(const std::string& text) {
    // A translation may turn "{0} of {1}" around, as comparing multisets ignores the order, but
    // each mark has to come as often as in English.
    static const std::regex mark(R"(\{[^}]*\}|<[^>]*>)");
    return {std::sregex_token_iterator(text.begin(), text.end(), mark), {}};
  }

  void ExpectComplete(const std::string& file) {
    std::optional<Language::Table> table = Language::ReadXML(Assets::Text(file));
    ASSERT_TRUE(table) << file;
    for (const auto& [key, entry] : texts.byKey) {
      // Takes the entry out of the table, so that what is left after the loop are the keys that no
      // text uses.
      const auto found = table->extract(key);
      if (!found) {
        ADD_FAILURE() << file << " lacks " << key << ": \"" << entry.english << "\" of " << entry.file;
        continue;
      }
      const std::string& text = found.mapped();
      EXPECT_NE(text, "") << file << ": " << key;
      EXPECT_EQ(MarksOf(text), MarksOf(entry.english)) << file << ": " << key;
      EXPECT_EQ(text.ends_with(' '), entry.english.ends_with(' ')) << file << ": " << key << " and what follows it";
      for (Text::Font font : {Text::Font::Title, Text::Font::Label, Text::Font::Body})
        EXPECT_TRUE(HasAllLetters(text, font)) << "no font has all letters of " << text;
    }
    for (const auto& [key, text] : *table) ADD_FAILURE() << file << " has " << key << ", which nothing shows";
  }

  GameTexts texts;
};

TEST_F(TranslationTest, EveryTextHasAKeyOfItsOwn) { EXPECT_THAT(texts.faults, testing::IsEmpty()); }

TEST_F(TranslationTest, OfferedLanguagesHaveEveryTextAndNoOther) {
  // English is left out, as the gathered entries are its texts.
  for (const LangaugeContent& language : LanguageSetting::Ins()->langauges)
    if (language.Active && language.Type != Languages::en)
      ExpectComplete(Fmt("Languages/{0}.xml", EnumName(language.Type)));
}

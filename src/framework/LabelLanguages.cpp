/*
 * Keeps a text in step with the chosen language. A label joins the list in Language when it is
 * created, writes its text at the start and leaves the list when it is destroyed.
 */
#include "framework/LabelLanguages.h"

#include "engine/Fields.h"
#include "framework/LanguageSystem.h"

namespace Vastel {

namespace {

std::string WithLineBreaks(std::string text) {
  // The search goes on behind the inserted line break: "a(n)b(n)c" becomes three lines.
  for (size_t at = 0; (at = text.find("(n)", at)) != text.npos; at++) text.replace(at, 3, "\n");
  return text;
}

}  // namespace

void LabelLanguages::WhenCreated() {
  if (!text) text = Get<Text>();
  if (!ignore) Language::AddLableLanguage(this);
}

void LabelLanguages::WhenEnabled() {
  if (setRickText && text) text->text = WithLineBreaks(text->text);
}

void LabelLanguages::WhenStarted() {
  if (!ignore) SetText();
}

void LabelLanguages::WhenDestroyed() { Language::RemoveLaleLanguage(this); }

void LabelLanguages::SetText(std::string_view newKey, std::string_view s) {
  if (!newKey.empty()) key = newKey;
  if (!text) return LogWarning("SetText Null: {0}", object->Path());

  bool translate = LanguageSystem::Initialized() && LanguageSystem::Instance()->IsOn;
  // Until a translation has been shown, a label with translation off keeps its text; a new key is
  // stored, but `s` is not appended.
  if (!translate && !translated_) return;
  // Saved before the first translation overwrites it. GetKey hands it back as the fallback once
  // translation is off again.
  if (!translated_) authored_ = text->text;
  translated_ = translate;
  std::string shown = Language::GetKey(key, authored_);
  text->text = (setRickText ? WithLineBreaks(shown) : shown) + std::string(s);
}

void LanguageElement::WhenCreated() {
  for (const Item& item : Elements) item.Label->object->Add<LabelLanguages>()->key = item.Key;
}

using LanguageElementItem = LanguageElement::Item;
RECORD(LanguageElementItem, Key, Label)
FIELDS(LanguageElement, Component, Elements)
FIELDS(LabelLanguages, Component, key, text, setRickText, ignore)

}  // namespace Vastel

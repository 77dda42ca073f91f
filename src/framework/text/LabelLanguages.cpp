/*
 * Keeps a label in the chosen language. Unless it is ignored, it registers itself on creation, and
 * a language change then reaches it through Refresh until it is destroyed. SetText moves between
 * the authored text and the translated one.
 */
#include "framework/text/LabelLanguages.h"

#include "engine/content/Fields.h"
#include "framework/text/LanguageSystem.h"

namespace Vastel {

void LabelLanguages::WhenCreated() {
  if (!text) text = Get<Text>();
  if (ignore) return;
  Language::AddLableLanguage(this);
  if (text) SetText();  // it may be drawn before it starts
}

void LabelLanguages::WhenEnabled() {
  if (setRickText && text) text->text = Language::WithLineBreaks(text->text);
}

void LabelLanguages::WhenStarted() {
  if (!ignore) SetText();
}

void LabelLanguages::WhenDestroyed() { Language::RemoveLaleLanguage(this); }

void LabelLanguages::SetText(std::string_view newKey, std::string_view s) {
  if (!newKey.empty()) key = newKey;
  if (!text) return LogWarning("SetText Null: {0}", object->name.str());

  bool translate = LanguageSystem::Initialized() && LanguageSystem::Instance()->IsOn;
  // The label still shows its authored text, so there is nothing to put back; a new key is kept
  // for later.
  if (!translate && !translated_) return;
  // Saved only on leaving the authored text. On a change from French to Korean the label holds
  // French, which must not replace it.
  if (!translated_) authored_ = text->text;
  translated_ = translate;
  // When translation has just been switched off, GetKey answers with authored_, which brings the
  // English text back.
  std::string shown = Language::GetKey(key, authored_);
  text->text = (setRickText ? Language::WithLineBreaks(shown) : shown) + std::string(s);
}

void LabelLanguages::ForeText() {
  SetText();
  if (text) LogWarning("ForeText: {0}", text->text);
}

// ---- Groups of labels

FIELDS(LabelLanguages, Component, key, text, setRickText, ignore)

}  // namespace Vastel

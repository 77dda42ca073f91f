/*
 * Puts groups of labels into the chosen language. LanguageElement looks up its own keys, while
 * LanguageContainer leaves that to each label.
 */
#include "framework/spare/LabelGroups.h"

#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/LanguageSystem.h"

namespace Vastel {

using LanguageElementItem = LanguageElement::Item;

RECORD(LanguageElementItem, Key, Label)
FIELDS(LanguageElement, Component, Elements)
FIELDS(LanguageContainer, Component, languages)

void LanguageElement::WhenCreated() {
  // The authored texts must be saved before the first Refresh overwrites the labels, because
  // Refresh hands them to GetValue as the fallback.
  for (Item& item : Elements)
    if (item.Label) item.authored = item.Label->text;
  EventDispatcher::Instance()->AddListener(EventKey::ChangeLanguage, {this, &LanguageElement::Refresh});
}

void LanguageElement::Refresh() {
  for (const Item& item : Elements)
    if (item.Label) item.Label->text = LanguageSystem::GetValue(item.Key, item.authored);
}

void LanguageContainer::LoadAllLabel() {
  for (const auto& label : languages)
    if (label) label->SetText();
}

}  // namespace Vastel

/*
 * Keeps at most one input focused, in `focused`, and changes its text as keys come in. Type and
 * Erase go through SetText, which cuts to the limit and, only if the text differs, shows it and
 * calls onChanged.
 */
#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(TextInput, PointerTarget, label, placeholder, limit)

namespace {

Ref<TextInput> focused;

// In UTF-8 the later bytes of a character are 10xxxxxx: of C3 A9 only C3 counts.
bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }
// Where char is signed, the bytes of longer characters are negative and must not pass for control
// characters.
bool IsControl(char byte) { return (byte >= 0 && byte < ' ') || byte == 127; }

// The first characters of a text, never a part of one.
std::string_view First(std::string_view text, int characters) {
  for (size_t i = 0; i < text.size(); i++)
    if (StartsCharacter(text[i]) && characters-- == 0) return text.substr(0, i);
  return text;
}

}  // namespace

TextInput* TextInput::Focused() { return focused; }

void TextInput::WhenCreated() { Show(); }
void TextInput::WhenDisabled() { Unfocus(); }
void TextInput::PointerClick(const Pointer&) { Focus(); }

void TextInput::Focus() {
  if (focused == this) return;
  if (focused) focused->Unfocus();
  focused = this;
  Show();
}

void TextInput::Unfocus() {
  if (focused != this) return;
  focused = nullptr;
  Show();
}

void TextInput::SetText(const std::string& text) {
  const std::string_view kept = limit > 0 ? First(text, limit) : text;
  if (kept == text_) return;
  text_ = kept;
  Show();
  onChanged(text_);
}

void TextInput::Type(std::string_view typed) {
  const size_t end = typed.find('\n');
  std::string text = text_;
  std::ranges::copy_if(typed.substr(0, end), std::back_inserter(text), [](char c) { return !IsControl(c); });
  // A listener of onChanged may destroy this input, so that is checked before anything is
  // submitted.
  const Ref<TextInput> self = this;
  SetText(text);
  if (end == typed.npos || !self) return;
  Unfocus();
  onSubmit(text_);
}

void TextInput::Erase() {
  size_t end = text_.size();
  while (end > 0 && !StartsCharacter(text_[--end])) continue;
  SetText(text_.substr(0, end));
}

void TextInput::Show() {
  if (label) label->text = text_ + (focused == this ? "|" : "");
  if (placeholder) placeholder->SetEnabled(text_.empty());
}

}  // namespace engine

/*
 * Looks up the translated name and description by key, handing over the English text as well, and
 * plays the sound. Show joins effect and sound at one place, for tiles and lightning alike.
 */
#include "tactics/environment/EnvironmentItem.h"

#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundIG.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(EnvironmentItem, DataAsset, Name, Des, nameKey, desKey, effect, sound)

std::string EnvironmentItem::GetName() const { return Language::GetKey(nameKey, Name); }
std::string EnvironmentItem::GetDes() const { return Language::GetKey(desKey, Des); }
void EnvironmentItem::PlaySound() const { SoundIG::Instance()->PlayEffect(sound); }

void EnvironmentItem::Show(Vec2 place) const {
  ShowBurst(effect, place);
  PlaySound();
}

}  // namespace Vastel

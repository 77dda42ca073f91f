/*
 * Clones the U01 entries of the Units, Abilities and Cards tables as U36, in a copy of the content
 * folder, and follows the new card from not owned to owned. The tables are written before
 * ConstantRS, RM and SaveLoad are created and the save is loaded.
 */
#include <filesystem>
#include <nlohmann/json.hpp>

#include "Support.h"
#include "combat/fighter/CharacterData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/UnitInfoData.h"
#include "engine/content/Content.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

// An entry in each of three tables makes a unit; no other file lists them.
TEST_F(EngineTest, AUnitThatStandsInItsThreeTablesCanBeOwned) {
  // The id is one less than the number in the name: U36 has 35. Abilities take that id, Units and
  // Cards the one from CardOf.
  constexpr int kUnit = 35, kCard = ConstantItemID::CardOf(kUnit);
  std::filesystem::copy("content", contentFolder, std::filesystem::copy_options::recursive);
  const std::pair<const char*, Json> tables[] = {
      {"Units", {{"id", kCard}}},
      {"Abilities", {{"id", kUnit}}},
      {"Cards",
       {{"uId", kCard}, {"unitData", "Datas/Units:U36"}, {"ability", "Datas/Abilities:U36"}, {"forceNew", false}}}};
  for (const auto& [table, own] : tables) {
    const std::string path = Fmt("Datas/{0}", table);
    Json file = Assets::ReadJson(path);
    Json entry = file["assets"]["U01"];
    // Replaces just the fields in `own`; the rest stays as U01 has it.
    entry.update(own);
    file["assets"]["U36"] = entry;
    WriteContent(path, file.dump());
  }
  (new SceneObject("constants"))->Add<ConstantRS>();
  (new SceneObject("rm"))->Add<RM>();
  (new SceneObject("save"))->Add<SaveLoad>();
  SaveLoad::Instance()->Load();

  const CardData* card = GameRS::Ins()->Cards->GetCard(kCard);
  ASSERT_TRUE(card);
  EXPECT_FALSE(card->isOwn);
  GameRS::Ins()->Inv->Add(kCard, 1);
  EXPECT_TRUE(card->isOwn);
  EXPECT_EQ(GameRS::Ins()->CharacterData->units->units.back(), card->unitData);
  EXPECT_TRUE(GameRS::Ins()->Profile->avatar.data.back().IsOwn());
}

}  // namespace Vastel

#pragma once
#include <array>
#include <span>
#include <vector>

#include "data/CardTypes.h"
#include "data/Data.h"

namespace Vastel {

class CardData;
class CardRarityData;

// The player's cards and the three teams made of them.
class CardCollectionData : public Data {
 public:
  static constexpr int kSlots = 6, kTeams = 3;
  using Team = std::array<Ref<CardData>, kSlots>;  // an empty slot holds none
  using Cards = std::vector<Ref<CardData>>;

  Ref<CardRarityData> cardRarity;
  Team defaultTeam;
  int currentTeam = 0;  // the one that the card screens show
  int equipTeam = 0;    // the one that goes into battle

  void WhenLoaded() override;

  const Cards& GetAllCardToSpawn() const { return cards; }  // the card of id 100 + k is at k
  const Team& GetTeam(int index) const;
  const Team& GetCards(int team) const { return GetTeam(team); }
  const Team& GetCurrentCard() const { return GetTeam(currentTeam); }
  const Team& CardUsable() const { return GetTeam(equipTeam); }
  const std::array<int, kSlots>& CardUsableIndex() const { return cardUsableIndex_; }  // ids, 0: empty
  void SetCurrentTeam(int value) { currentTeam = value; }
  void SetEquipTeam(int value);
  void StartGame() { FillData(); }
  bool Playable();  // the battle team is full
  bool EnoughCard() const { return EnoughCard(currentTeam); }
  bool EnoughCard(int team) const;

  bool HasEquip(int uid) const;
  bool HasEquip(const CardData* card) const { return HasEquip(card, currentTeam); }
  bool HasEquip(const CardData* card, int team) const;
  void Equip(CardData* card, int pos);
  void EquipByTeam(CardData* card, int team, int pos);  // also counts for the synergies
  void UnEquip(int uid);

  CardData* GetCard(int uid) const;                    // card id; or null
  CardData* GetBaseCard(int index) const;              // card id - 100; or null
  const Cards& GetAllCard() const { return sorted_; }  // owned ones first
  Cards GetAllCardNotUsing() const;
  Cards GetAllCardNotOwn() const;
  Cards GetAllCardOwnNotEquip() const;
  Cards GetAllCardOwnerNotUsing() const { return GetAllCardOwnNotEquip(); }
  Cards GetCards(CardRarity rarity, bool onlyOwn) const;
  Cards GetCardOwn() const;
  Cards GetCardOwnedBuyLevel(int level, CardRarity rarity) const;
  Cards GetCardRartyOwned(CardRarity rarity) const { return GetCardOwnedBuyLevel(0, rarity); }
  CardData* GetRandomCard() const;  // of the battle team

  int GetPrice(int id) const { return GetPrice(id, CardUsable()); }
  static int GetPrice(int id, std::span<const Ref<CardData>> team);  // crystals; 1 for a card outside of it
  float GetAbsPrice() const;                                         // of the battle team, on average
  int GetPower() { return GetPower(equipTeam); }
  int GetPower(int team);
  int CurrentPower() const { return currentPower_; }
  int PowerGain(CardData* card, int team, int pos) const;  // of the team, if the card took that place

  void Reload() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

  Cards cards;  // never reorder them: the save document stores them by their places

 private:
  void Init();
  void FillData();
  void AutoSort();
  void ChangePower(int power);

  std::vector<Team> teams_;
  std::array<int, kSlots> cardUsableIndex_{};
  Cards sorted_;
  std::string unknown_;  // the list of saved cards that a newer version of the game has added; it finds them again
  int currentPower_ = 0;
  bool refactor_ = false;
};

}  // namespace Vastel

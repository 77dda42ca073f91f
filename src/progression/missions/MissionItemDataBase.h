#pragma once

#include <string>
#include <vector>

#include "data/ItemClaim.h"
#include "framework/widgets/Noti.h"

namespace Vastel {

// A goal that counts one game event towards a target and then pays once. The feature that owns it saves it.
class MissionItemDataBase : public DataAsset {
 public:
  std::string nameMission, keyNameMission;  // in English, and the key of its translation
  int index = 0;
  std::string missionDescription;  // {0} is the target
  int pointTarget = 1;
  bool stepByStep = true;  // each event counts 1; else the number that it carries
  ItemClaim reward;
  Ref<GameCondition> condition;  // it starts counting only while this holds
  Ref<GameAction> gotoSource;    // leads to where it is done
  int eventRegister = 0;         // an event key

  int pointProgress = 0;
  bool isComplete = false;  // its reward was taken

  virtual std::string GetNameMission() const;
  virtual bool Active();
  virtual void Assign();  // starts counting; a second call changes nothing
  virtual void Unassign();
  virtual void Apply();            // takes the reward
  virtual void DispatchEvent() {}  // tells its owner of that
  virtual bool CanApply() const { return !isComplete && pointProgress >= pointTarget; }
  virtual void Up(int payload);
  virtual void Upgrade();
  virtual void ClaimReward();
  virtual void ResetData();
  virtual std::vector<ItemClaim> Rewards() const;

  void SetOnComplete(bool value) { isComplete = value; }
  void SetProgress(int value);
  void SetProgress() { pointProgress = pointTarget; }
  float Ratio() const { return static_cast<float>(pointProgress) / static_cast<float>(pointTarget); }
  std::string RatioString() const;
  std::string GetDes() const;
  virtual void GotoAction();

 private:
  void Count(int payload);
};

using Missions = std::vector<Ref<MissionItemDataBase>>;

void AssignMissions(const Missions& missions);   // again once the whole save is loaded: conditions ask other blocks
void RestartMissions(const Missions& missions);  // for a new day or week
bool AnyClaimable(const Missions& missions);
// Their progress and whether they were taken, as the lists "data" and "ic" of a save block.
void LoadMissions(const Missions& missions, const Json& block);
void SaveMissions(const Missions& missions, Json& block);

}  // namespace Vastel

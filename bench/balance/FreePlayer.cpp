// A month of someone who plays three times a day and pays nothing.
#include <unistd.h>

#include <cstdio>
#include <numeric>
#include <span>

#include "../Bench.h"
#include "Balance.h"
#include "Chores.h"
#include "Phone.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameConfig.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "data/UnitInfoData.h"
#include "data/zones/ConquerorData.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/daily/DailyModeData.h"
#include "modes/story/CstLootCampaign.h"
#include "modes/tower/TowerModeData.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/energy/MoreEnergyData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/profile/ProfileData.h"
#include "shop/clubs/MonthlyClubData.h"

using namespace Vastel;

namespace {

constexpr int kSittings[] = {8, 13, 19};  // hours of the day
constexpr int kBattlesPerSitting = 4, kBattleSeconds = 300;
constexpr int kZones = 10, kDifficulties = 3, kFloors = 10;
constexpr int kSkillZone = 7;  // from 0: where the skilled are compared with others

// The days on which things opened for a free player, 0 while they have not, and how the campaign's battles went.
struct Career {
  std::array<int, kZones> zoneDays{};
  std::array<int, DailySession1Data::kDifficulties> dailyDays{};
  std::array<int, kFloors> towerDays{};  // on which floors were won
  int chestsWon = 0;                     // of the daily challenges
  int welcomeMissions = 0;               // taken before their event ended
  int allFeaturesDay = 0;
  int battles = 0, won = 0, lostInARow = 0, longestLosingStreak = 0;
  int newStages = 0, newStagesWon = 0;  // tries at what was not won before
  int lostWaves = 0, ranOutOfTime = 0;  // in the middle of the campaign

  void NoteBattle(bool isWon, bool isNew) {
    battles++;
    won += isWon;
    newStages += isNew;
    newStagesWon += isNew && isWon;
    lostInARow = isWon ? 0 : lostInARow + 1;
    longestLosingStreak = std::max(longestLosingStreak, lostInARow);
  }
};

// A lost stage is tried again with so much power, or on that day.
struct NextTry {
  int power = 0, day = 0;
};

// After a defeat a player waits for about as much more power as the missing waves take, but not for a week.
NextTry AfterDefeat(int power, int missingWaves, int day) {
  constexpr int kLeastGrowth = 3, kMostGrowth = 8, kForEachWave = 2;  // percent
  constexpr int kMostDays = 5;
  return {power * (100 + std::clamp(missingWaves * kForEachWave, kLeastGrowth, kMostGrowth)) / 100, day + kMostDays};
}

void NoteOpen(std::span<int> days, int day) { std::ranges::replace(days, 0, day); }

// Plays day after day until the last zone is open. Its diary goes to the log.
class FreePlayer {
 public:
  // The save with which it comes to the zone where skill is measured goes to that folder.
  FreePlayer(uint32_t seed, Phone::Save kept) : seed_(seed), kept_(std::move(kept)), phone_(seed) {}
  Career Live(int days);

 private:
  struct Stage {
    int zone = 0, difficulty = 0;
    float strength = 0;  // of its foes
    int advised = 0;     // power
    int pay = 0;
    bool won = false;
  };

  void SitForTheFirstTime();
  void Sit();
  void PlayCampaign();
  void PlayDailyRuns();
  void PlayTower();
  void PlayChallenge();
  void DoChores();
  static std::vector<Stage> OpenStages();
  Stage ChooseStage() const;
  void NoteProgress();
  void WriteDiary();

  uint32_t seed_;
  Phone::Save kept_;
  Phone phone_;
  Career career_;
  bool cameToSkillZone_ = false;
  int day_ = 1;
  std::array<std::array<NextTry, kDifficulties>, kZones> nextTries_{};
  std::string battles_;  // of today, for the diary
};

// What has not opened by then counts for the day after the last.
Career FreePlayer::Live(int days) {
  for (; day_ <= days && career_.zoneDays.back() == 0; day_++) {
    for (int hour : kSittings) {
      phone_.SetTime(day_, hour);
      if (day_ == 1 && hour == kSittings[0]) SitForTheFirstTime();
      else Sit();
    }
    WriteDiary();
  }
  NoteOpen(career_.zoneDays, day_);
  NoteOpen(career_.dailyDays, day_);
  NoteOpen(career_.towerDays, day_);
  if (career_.allFeaturesDay == 0) career_.allFeaturesDay = day_;
  return career_;
}

// The hints lead through as many battles as a sitting has.
void FreePlayer::SitForTheFirstTime() {
  phone_.PlayFirstHour();
  battles_ +=
      Fmt(" first hour: {0} battles, zone {1},", GameRS::Ins()->Tut->NumberPlayTime, GameRS::Ins()->Conqueror->UZ + 1);
  NoteProgress();
  DoChores();
  SaveNow();
}

void FreePlayer::Sit() {
  phone_.Start();
  for (int i = 0; i < kBattlesPerSitting; i++) {
    DoChores();
    if (GameRS::Ins()->MoreEnergy->CanPlayGame()) PlayCampaign();
  }
  PlayDailyRuns();
  PlayTower();
  PlayChallenge();
  if (GameRS::Ins()->Afk->EnergyClaimable(/*pay=*/true)) GameRS::Ins()->Afk->QuickClaimEnergy();
  DoChores();
  SaveNow();
  if (!std::exchange(cameToSkillZone_, GameRS::Ins()->Conqueror->UZ >= kSkillZone)) phone_.CopySave(kept_);
}

void FreePlayer::PlayCampaign() {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  const Stage stage = ChooseStage();
  const int power = GameRS::Ins()->Cards->GetPower();
  const int lostWaves = phone_.lostWaves, ranOutOfTime = phone_.ranOutOfTime;
  phone_.sellsUnits = ShouldSellUnits();
  const int waves = phone_.PlayCampaign(stage.zone, stage.difficulty);
  phone_.sellsUnits = false;
  phone_.Wait(kBattleSeconds);
  if (constexpr int kFrom = 3, kTo = 6; stage.zone >= kFrom && stage.zone <= kTo) {
    career_.lostWaves += phone_.lostWaves - lostWaves;
    career_.ranOutOfTime += phone_.ranOutOfTime - ranOutOfTime;
  }
  const int missing = campaign->Zones.at(stage.zone).Waves() - waves;
  const bool won = missing == 0;
  nextTries_[stage.zone][stage.difficulty] = won ? NextTry{} : AfterDefeat(power, missing, day_);
  career_.NoteBattle(won, !stage.won);
  battles_ += Fmt(" {0}{1}:{2}", stage.zone + 1, std::string(1, "enh"[stage.difficulty]), waves);
  NoteProgress();
}

// The easiest stage that is not won yet, if the team may be up to it; else what pays best.
FreePlayer::Stage FreePlayer::ChooseStage() const {
  constexpr double kLeastShare = 0.7;  // of the advised power: less than that is shown in red
  const int power = GameRS::Ins()->Cards->GetPower();
  const std::vector<Stage> stages = OpenStages();
  Stage best = stages.front();
  for (const Stage& stage : stages) {
    const NextTry& next = nextTries_[stage.zone][stage.difficulty];
    if (power < kLeastShare * stage.advised || (power < next.power && day_ < next.day)) continue;
    if (!stage.won) return stage;
    if (stage.pay >= best.pay) best = stage;
  }
  return best;
}

// The easiest first.
std::vector<FreePlayer::Stage> FreePlayer::OpenStages() {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  const CstLootCampaign* loot = ConstantRS::Instance()->Loot.GetRef();
  std::vector<Stage> stages;
  for (int zone = 0; zone <= campaign->UZ; zone++)
    for (int difficulty = 0; difficulty < kDifficulties; difficulty++) {
      if (!campaign->IsOpenable(zone, difficulty)) continue;
      ZoneData data = campaign->Zones[zone];
      data.cDiffMode = difficulty;
      const int pay = loot->RandomUnitR.at(zone).endValue * loot->Diff.at(difficulty);
      stages.emplace_back(zone, difficulty, data.GetDifficult(), data.GetPower(), pay, difficulty < data.winMax);
    }
  std::ranges::stable_sort(stages, {}, &Stage::strength);
  return stages;
}

// The hardest difficulty; after a defeat the one below it.
void FreePlayer::PlayDailyRuns() {
  const DailySession1Data& runs = GameRS::Ins()->DailyMode->session1;
  for (bool won = true; runs.Unlockable() && runs.Status();) {
    const int difficulty = won ? runs.maxDif : std::max(runs.maxDif - 1, 0);
    won = phone_.PlayDailyRun(difficulty);
    battles_ += Fmt(" daily{0}:{1}", difficulty + 1, won ? "won" : "lost");
    NoteProgress();
  }
}

// The highest floor, until it was lost. Players don't see the tower.
void FreePlayer::PlayTower() {
  if (!DeveloperMode()) return;
  const TowerModeData* tower = GameRS::Ins()->TowerMode;
  for (bool won = true; won && tower->Unlockable() && tower->EnoughTicket() && career_.towerDays.back() == 0;) {
    if (!SendTowerTeams()) return;
    const int floor = tower->unlockedStage;
    won = phone_.PlayTower(floor);
    battles_ += Fmt(" tower{0}:{1}", floor + 1, won ? "won" : "lost");
    if (won) NoteOpen(std::span(career_.towerDays).first(floor + 1), day_);
  }
}

// Once a day, for its chests.
void FreePlayer::PlayChallenge() {
  DailyChallengeData* challenge = GameRS::Ins()->DailyChallengeData;
  challenge->UpdateData();
  if (challenge->remainningEntry < DailyChallengeData::kEntries) return;
  const int waves = phone_.PlayChallenge();
  battles_ += Fmt(" challenge:{0}", waves);
  for (int chest = 0; chest < DailyChallengeData::kChests; chest++) {
    career_.chestsWon += challenge->Claimable(chest);
    challenge->EventClaimChest(chest);
  }
}

void FreePlayer::DoChores() {
  TakeWhatIsFree();
  ImproveTeam();
  GoShopping();
  ImproveTeam();
  RaiseOthers();
}

void FreePlayer::NoteProgress() {
  const Ref<GameRS> game = GameRS::Ins();
  NoteOpen(std::span(career_.zoneDays).first(game->Conqueror->UZ + 1), day_);
  if (game->DailyMode->Unlockable())
    NoteOpen(std::span(career_.dailyDays).first(game->DailyMode->session1.maxDif + 1), day_);
  career_.welcomeMissions = game->WelcomeMission->GetProgress();
  const bool allOpen = game->DailyMode->Unlockable() && game->MonthlyClub->Unlockable() &&
                       ConstantRS::Instance()->Star->EnoughLevel(/*star=*/0) && game->AdvancedTraining->unlocked;
  if (allOpen && career_.allFeaturesDay == 0) career_.allFeaturesDay = day_;
}

void FreePlayer::WriteDiary() {
  const Ref<GameRS> game = GameRS::Ins();
  std::string team;
  for (const CardData* card : game->Cards->CardUsable())
    team += Fmt(" {0}:{1}", card->unitData->unitName, card->level + 1);
  auto held = [&](int item) { return game->Inv->GetAmount(item); };
  using ID = ConstantItemID;
  const std::string line =
      Fmt("diary {0} day {1}: level {2}, power {3}, {4} coins, {5} stars, {6} books, {7} honor, {8} waves lost, {9} by "
          "time, {10} SSR |{11} |{12}",
          seed_, day_, game->Profile->currentLv + 1, game->Cards->GetPower(), held(ID::CoinID), held(ID::Star),
          held(ID::Ability), held(ID::HonorToken), career_.lostWaves, career_.ranOutOfTime,
          game->Cards->GetCards(CardRarity::SSR, /*onlyOwn=*/true).size(), team, std::exchange(battles_, {}));
  std::fprintf(stderr, "%s\n", line.c_str());
}

double LongestStay(const Career& career) {
  int longest = 0;
  for (int zone = 1; zone < kZones; zone++)
    longest = std::max(longest, career.zoneDays[zone] - career.zoneDays[zone - 1]);
  return longest;
}

// What the skilled win more often than others who have the same cards.
double PointsOfSkill(const std::vector<Phone::Save>& saves, const Effort& effort) {
  const int players = static_cast<int>(saves.size()) * 2;
  const auto wins = RunJobs(players, [&](int i) {
    Phone phone(i / 2 + 1, saves[i / 2]);
    phone.SetTime(effort.days, kSittings[0]);
    phone.isSkilled = i % 2 == 1;
    phone.Start();
    int won = 0;
    for (int battle = 0; battle < effort.battles; battle++) {
      phone.AddEnergy();
      won += phone.PlayCampaign(kSkillZone, /*difficulty=*/0) == GameRS::Ins()->Conqueror->Zones[kSkillZone].Waves();
    }
    std::fprintf(stderr, "save %d: the %s player wins %d of %d\n", i / 2 + 1, phone.isSkilled ? "skilled" : "ordinary",
                 won, effort.battles);
    return phone.isSkilled ? won : -won;
  });
  return 100.0 * std::accumulate(wins.begin(), wins.end(), 0) / (static_cast<double>(saves.size()) * effort.battles);
}

}  // namespace

void PrintFreePlayers(const Effort& effort) {
  const Phone::Save kept = std::filesystem::temp_directory_path() / Fmt("ironvale-balance-{0}", getpid());
  create_directories(kept);
  std::vector<Phone::Save> saves;
  for (int seed = 1; seed <= effort.seeds; seed++) saves.push_back(kept / std::to_string(seed));
  const auto careers = RunJobs(effort.seeds, [&](int i) { return FreePlayer(i + 1, saves[i]).Live(effort.days); });

  using Values = std::vector<double>;
  auto valuesOf = [&](auto figure) {
    Values values;
    for (const Career& career : careers) values.push_back(figure(career));
    return values;
  };
  auto print = [&](const std::string& name, const char* unit, auto figure) {
    Print(name, MedianOf(valuesOf(figure)), unit);
  };
  auto percent = [](int part, int all) { return 100.0 * part / std::max(all, 1); };
  for (int zone = 2; zone <= kZones; zone++)
    print(Fmt("free_zone{0}_day", zone), "day", [zone](const Career& career) { return career.zoneDays[zone - 1]; });
  print("free_longest_stay_days", "days", LongestStay);
  Print("free_longest_stay_worst_days", std::ranges::max(valuesOf(LongestStay)), "days");
  print("free_battles_won_percent", "%", [&](const Career& career) { return percent(career.won, career.battles); });
  print("free_longest_losing_streak", "battles", [](const Career& career) { return career.longestLosingStreak; });
  print("free_new_stages_won_percent", "%",
        [&](const Career& career) { return percent(career.newStagesWon, career.newStages); });
  print("waves_lost_by_clock_percent", "%",
        [&](const Career& career) { return percent(career.ranOutOfTime, career.lostWaves); });
  print("free_all_features_day", "day", [](const Career& career) { return career.allFeaturesDay; });
  for (int i = 0; i < DailySession1Data::kDifficulties; i++)
    print(Fmt("free_daily{0}_day", i + 1), "day", [i](const Career& career) { return career.dailyDays[i]; });
  print("free_challenge_chests", "a day",
        [](const Career& career) { return static_cast<double>(career.chestsWon) / career.zoneDays.back(); });
  print("free_welcome_missions", "missions", [](const Career& career) { return career.welcomeMissions; });
  for (int floor = 1; DeveloperMode() && floor <= kFloors; floor++)
    print(Fmt("free_tower{0}_day", floor), "day",
          [floor](const Career& career) { return career.towerDays[floor - 1]; });
  Print("skill_zone8_points", PointsOfSkill(saves, effort), "points");
  remove_all(kept);
}

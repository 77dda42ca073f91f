/*
 * Reads and writes the features' separate files by finding the block that names a file and calling
 * its owner. LoadAll goes through them all and sets loaded at the end; while that is false,
 * SaveFeature does nothing. The tests are reached through Links.
 */
#include "data/SaveSystem.h"

#include "data/DataLinks.h"
#include "data/Features.h"
#include "framework/core/GameLinks.h"
#include "framework/text/LanguageSystem.h"

namespace Vastel {

namespace {

// Null for the daily challenge, which has no file.
Data* OwnerOfFile(FeatureSave file) {
  for (const Block& block : Block::InWriteOrder())
    if (block.file == file) return block.Owner();
  return nullptr;
}

std::vector<FeatureSave> AllFiles() {
  std::vector<FeatureSave> files;
  // Relies on the enum running without gaps from 0 to Config; a feature added after Config would
  // be left out.
  for (int i = 0; i <= static_cast<int>(FeatureSave::Config); i++) files.push_back(static_cast<FeatureSave>(i));
  return files;
}

// Initialising this constant runs the lambda once at program start; the value itself doesn't
// matter.
[[maybe_unused]] const bool fileTestsLinked = [] {
  Links().saveTest = [] {
    SaveSystem::SaveTest();
    SaveSystem::TestParallel();
  };
  Links().loadTest = [] { SaveSystem::LoadFeature(FeatureSave::Tutorial); };
  return true;
}();

}  // namespace

void SaveSystem::SaveFeature(FeatureSave feature) {
  if (Data* owner = loaded ? OwnerOfFile(feature) : nullptr) owner->SaveLocal();
}

void SaveSystem::LoadFeature(FeatureSave feature) {
  if (Data* owner = OwnerOfFile(feature)) owner->LoadLocal();
}

void SaveSystem::LoadAll() {
  loaded = false;
  for (FeatureSave file : AllFiles()) LoadFeature(file);
  Above().countSynergies();
  if (LanguageSystem::Initialized()) LanguageSystem::Instance()->LoadDataLocalLanguage();
  loaded = true;
}

void SaveSystem::SaveTest() {
  // Each file has its own guard, so one failing feature doesn't keep the rest from being written.
  for (FeatureSave file : AllFiles()) WaitItem([file] { SaveFeature(file); });
}

// On this thread: nothing keeps a feature from changing while another one would read it.
void SaveSystem::WaitItem(Callback<> action) { action.Try("file of a feature"); }

// There is no digit to read, so stoi throws std::invalid_argument.
void SaveSystem::Error() { static_cast<void>(std::stoi("a")); }

void SaveSystem::TestParallel() {
  constexpr int kLines = 10;
  for (int i = 0; i < kLines; i++) LogError("{0}", i);
}

}  // namespace Vastel

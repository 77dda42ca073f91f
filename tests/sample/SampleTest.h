/*
 * Builds the content folder out of links, one layer after the other, and sets the scene to start
 * with.
 */
#pragma once
#include <filesystem>

#include "Support.h"

// The game's content, with the sample scenes of this folder laid over it.
class SampleTest : public EngineTest {
 protected:
  static constexpr int kKit = 4, kSample = 5;  // scenes

  explicit SampleTest(int scene) {
    namespace fs = std::filesystem;
    fs::create_directories(contentFolder);
    for (const char* layer : {"content", "tests/sample/content"}) {
      for (const auto& file : fs::recursive_directory_iterator(layer)) {
        const fs::path link = contentFolder / file.path().lexically_relative(layer);
        // create_symlink fails on a path that exists, so an older link goes first; thus the later
        // layer wins.
        if (fs::is_symlink(link)) fs::remove(link);
        if (file.is_directory()) fs::create_directory(link);
        else fs::create_symlink(fs::absolute(file), link);
      }
    }
    options.content = contentFolder;
    options.firstScene = scene;
  }
};

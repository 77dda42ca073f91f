#pragma once
#include <span>
#include <string>

// A feature that offers something anew with the calendar.
struct Regular {
  const char* name;
  bool (*take)();  // all that it offers now; answers whether there was anything
};
std::span<const Regular> Regulars();

// In words, for the game that runs:
std::string TakeRegulars();  // what was offered; without the training, which begins when the player chooses a unit
std::string WhatRuns();      // what ends by itself, and when

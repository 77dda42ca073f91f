#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/content/Content.h"
#include "engine/platform/Services.h"

namespace engine {

// An object of plain values, or null. What lies deeper is left out: a deep tree would overflow the stack.
Json ReadFlat(const std::string& text);

// The parts that LocalServices puts together.
std::shared_ptr<Files> LocalFiles(const std::string& folder);
std::shared_ptr<Preferences> LocalPreferences(std::shared_ptr<Files> files);
std::shared_ptr<Http> LocalHttp();
// The stand-ins ask in the language that this gives them; without it, in English.
inline std::string (*translateQuestion)(std::string_view english) = nullptr;

std::shared_ptr<Store> LocalStore();
std::shared_ptr<GamesSignIn> LocalGames(std::shared_ptr<Files> files);
std::shared_ptr<AdNetwork> LocalAds();
std::shared_ptr<RemoteValues> LocalRemoteValues(std::shared_ptr<Files> files);

}  // namespace engine

/*
 * Hands out remote texts by key and starts their fetch once the app services are set up. GetString
 * answers at once with what is known, while early callers of GetStringAsync wait in a list until
 * Ready.
 */
#include "online/RemoteConfig.h"

#include "framework/debug/Logs.h"

#include "online/AnalyticsFacade.h"

namespace Vastel {

void RemoteConfig::OnAwake() {
  AppServicesFacade::Instance()->InitModule({this, [this] { Use().remote->Fetch({this, &RemoteConfig::Ready}); }});
}

std::string RemoteConfig::GetString(const std::string& key) {
  const std::string value = Use().remote->Text(key);
  if (value.empty()) Logs::Log(Fmt("[REMOTE-CONFIG] Get default key={0}, value=[{1}]", key, value));
  return value;
}

void RemoteConfig::GetStringAsync(const std::string& key, Callback<std::string> callback) {
  if (isInitialize_) return callback(GetString(key));
  Logs::Log(Fmt("[REMOTE-CONFIG] Wait for fetch key  : {0}", key));
  waitForInitializeds_.push_back({key, std::move(callback)});
}

// Also after a failed fetch: then the last known values hold.
void RemoteConfig::Ready(bool) {
  Logs::Log("[REMOTE-CONFIG] Fetch Completed.");
  isInitialize_ = true;
  // The list is emptied first, so a callback may ask for another key without changing the list
  // under this loop.
  for (const Waiting& reader : std::exchange(waitForInitializeds_, {}))
    reader.callback.Try("remote value", GetString(reader.key));
}

}  // namespace Vastel

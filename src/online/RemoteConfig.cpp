#include "online/RemoteConfig.h"

#include "framework/debug/Logs.h"

#include "online/AnalyticsFacade.h"

namespace Vastel {

void RemoteConfig::OnAwake() {
  AppServicesFacade::Instance()->InitModule({this, [this] { Use().remote->Fetch({this, &RemoteConfig::Ready}); }});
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
  for (const Waiting& reader : std::exchange(waitForInitializeds_, {}))
    reader.callback.Try("remote value", GetString(reader.key));
}

}  // namespace Vastel

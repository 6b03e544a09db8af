#include "session/start_up/online_option_cache.h"

#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

OnlineOptionCache::OnlineOptionCache()
    : _store(Engine::New<OrvexNet::Preferences>(OrvexNetWrapper::GetService<OrvexNet::DirectoryManager>(),
                                                "onlineOptionCache.json",
                                                OrvexNetWrapper::GetService<OrvexNet::StorageCipher>())) {
  _store->LoadFromDisk();
}

void OnlineOptionCache::SaveOnlineOptionsCache(int64_t onlineOptionVersion, const std::string& gameVersion) {
  _store->Set(OO_VERSION, onlineOptionVersion);
  _store->Set(GAME_VERSION, gameVersion);
  _store->SaveToDisk();
}

void OnlineOptionCache::ClearOnlineOptionsCache() {
  _store->Remove(OO_VERSION);
  _store->Remove(GAME_VERSION);
  _store->SaveToDisk();
}

}  // namespace Zal

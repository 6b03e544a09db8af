// What goes with a file or a link that the player sends to somebody, in his language. Whoever carries out the request to
// share it finds this here:
//
//   world.Get<SharedFile>() = {path, Localize("IDS_AR_SHARE_TITLE"), ...};
//   world.Get<Device>().Requests.Share(path);
#pragma once
#include <string>

namespace Engine {

struct SharedFile {
  std::string Path;
  std::string Subject, Body;
};

}  // namespace Engine

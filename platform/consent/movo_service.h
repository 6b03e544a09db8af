// The name by which the kits know this installation: made once, kept beside the kits' data, and the same from then on.
//
//   MovoService::Service().GetIdentifier()
#pragma once
#include <string>

#include "engine/files/folder.h"

namespace Engine {
class Preferences;
}

namespace Kestova {

class MovoService {
 public:
  // Older versions kept the name in the preferences, from where it is taken over.
  MovoService(Engine::Folder folder, const Engine::Preferences& preferences);
  // The one of the running game.
  static MovoService& Service();

  // Upper-case hexadecimal digits in five groups. When the disk refuses it, it lasts as long as the game.
  const std::string& GetIdentifier();
  // From now on the installation passes for another one. For tests only.
  const std::string& GenerateNewMovoForTestingOnly();

 private:
  static constexpr const char* FILE = "movo";

  const std::string& Keep(std::string movo);

  Engine::Folder _folder;
  const Engine::Preferences& _preferences;
  std::string _movo;
};

}  // namespace Kestova

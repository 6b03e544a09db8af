// Remembers the keys for which no text was found while a scenario runs, each once.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Zal {

class LocalizationTest : public Engine::Component {
 public:
  const std::vector<std::string>& UnlocalizedStrings() const { return _unlocalizedStrings; }
  void PrintMissingLocalizations() const;

 private:
  void OnFirstFrame() override;
  void OnLocalizationNotFound(const std::string& key);

  std::vector<std::string> _unlocalizedStrings;
};

}  // namespace Zal

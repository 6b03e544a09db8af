#include "devtools/automation/missing_texts.h"

#include "base/localisation/localization_manager.h"
#include "base/values/text.h"
#include "devtools/automation/automation_manager.h"
#include "engine/core/contains.h"

namespace Zal {

void LocalizationTest::OnFirstFrame() {
  if (const auto texts = Orvex::LocalizationManager::GetInstance())
    _listeners.Add(texts->Layers().LocalizationNotFound, this, &LocalizationTest::OnLocalizationNotFound);
}

void LocalizationTest::OnLocalizationNotFound(const std::string& key) {
  if (!Engine::Contains(_unlocalizedStrings, key)) _unlocalizedStrings.push_back(key);
}

void LocalizationTest::PrintMissingLocalizations() const {
  AutomationManager::LogAutomation(_unlocalizedStrings.empty()
                                       ? "No missing localization IDs!"
                                       : "Missing loc ids: " + Orvex::Join(_unlocalizedStrings, ", "));
}

}  // namespace Zal

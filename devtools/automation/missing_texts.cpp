#include "devtools/automation/missing_texts.h"

#include <algorithm>

#include "base/localisation/localization_manager.h"
#include "base/values/text.h"
#include "devtools/automation/automation_manager.h"

namespace Zal {

void LocalizationTest::OnFirstFrame() {
  if (const auto texts = Orvex::LocalizationManager::GetInstance())
    _listeners.Add(texts->Layers().LocalizationNotFound, this, &LocalizationTest::OnLocalizationNotFound);
}

void LocalizationTest::OnLocalizationNotFound(const std::string& key) {
  if (std::ranges::find(_unlocalizedStrings, key) == _unlocalizedStrings.end())
    _unlocalizedStrings.push_back(key);
}

void LocalizationTest::PrintMissingLocalizations() const {
  AutomationManager::LogAutomation(_unlocalizedStrings.empty()
                                       ? "No missing localization IDs!"
                                       : "Missing loc ids: " + Orvex::Join(_unlocalizedStrings, ", "));
}

}  // namespace Zal

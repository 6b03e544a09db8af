#include "devtools/menus/creatures/each_language.h"

#include <memory>

#include "base/localisation/localization_manager.h"
#include "content/localization/localization_loader.h"
#include "core/logging/log_wrapper.h"
#include "devtools/framework/debug_factory.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

size_t CountTexts() { return Orvex::LocalizationManager::GetInstance()->Layers().Keys().size(); }

// The tables come one by one, and nobody knows how many there are: they are there when no more come.
Engine::Routine Speak(DeviceLanguage language, size_t fewestTexts) {
  constexpr int MOST_WAITS = 40;
  constexpr double WAIT = 0.3;
  LocalizationLoader::Instance().SetLanguage(language);
  size_t known = 0;
  for (int i = 0; i < MOST_WAITS && (known < fewestTexts || known != CountTexts()); i++) {
    known = CountTexts();
    co_await Engine::UnscaledSeconds(WAIT);
  }
}

}  // namespace

std::vector<DeviceLanguage> EachLanguage::All() {
  std::vector<DeviceLanguage> languages;
  for (const auto& [language, _] : LocalizationLoader::Instance().Config.Languages) {
    if (!Engine::Contains(languages, language)) languages.push_back(language);
  }
  return languages;
}

DeviceLanguage EachLanguage::Present() { return LocalizationLoader::Instance().GetCurrentLanguage(); }

namespace {

// Alive while somebody goes through the languages.
struct LanguageRun {
  std::weak_ptr<const bool> Present;
};

// Whatever happens, the game must speak its own language in the end.
bool Succeeds(const std::function<void()>& act) {
  try {
    act();
    return true;
  } catch (const Engine::Error&) {
    LogWrapper::LogException();
    return false;
  }
}

Engine::Routine GoThrough(std::vector<DeviceLanguage> languages, std::function<void()> act,
                          [[maybe_unused]] std::shared_ptr<const bool> run) {
  const DeviceLanguage own = EachLanguage::Present();
  // Some texts may be there in fewer languages.
  const size_t fewestTexts = CountTexts() / 2;
  for (const DeviceLanguage language : languages) {
    if (language != EachLanguage::Present()) co_await Speak(language, fewestTexts);
    if (CountTexts() < fewestTexts || !Succeeds(act))
      LogWrapper::LogErrorFormat("Couldn't execute action in language {0}", std::string(NameOf(language)));
  }
  if (own == EachLanguage::Present()) co_return;
  co_await Speak(own, fewestTexts);
}

}  // namespace

bool EachLanguage::IsRunning() { return !Engine::World::Current().Get<LanguageRun>().Present.expired(); }

bool EachLanguage::Run(const std::vector<DeviceLanguage>& languages, std::function<void()> act) {
  if (IsRunning()) return false;
  const auto run = std::make_shared<const bool>(true);
  Engine::World::Current().Get<LanguageRun>().Present = run;
  DebugFactory::Instance().Start(GoThrough(languages, std::move(act), run));
  return true;
}

}  // namespace Zal

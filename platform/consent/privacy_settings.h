// What others may know of the player: the support desk, and those who advertise. The server remembers his choices; children
// have none, and nothing is told of them.
//
//   if (PrivacySettings::Instance().Allows(PrivacyChoice::Support)) TellFacts();
#pragma once
#include <array>
#include <functional>

#include "commands/session/game_settings.h"
#include "core/singleton/component_singleton.h"
#include "ui/widgets/setting_toggle.h"

namespace Zal {

enum class PrivacyChoice { Support, Advertising, Count };

class PrivacySettings : public ComponentSingleton<PrivacySettings> {
 public:
  // The support desk may see until he refuses, advertisers not before he agrees.
  bool Allows(PrivacyChoice choice) const;
  // Whether he has yet to be asked.
  bool IsQuestionOpen(PrivacyChoice choice) const { return Status(choice) == PrivacyStatus::UNDEFINED; }
  // Asks him, then goes on, whatever he says, or when he goes back without an answer.
  void AskPlayer(PrivacyChoice choice, const std::function<void(bool hasAnswered)>& whenDone);
  // Ends with EventDelegate::PrivacySettingUpdated.
  void Choose(PrivacyChoice choice, bool isAllowed);

 private:
  void OnCreated() override;
  void TakeOver(const Ptr<GameSettingData>& saved);
  static Engine::Routine Save(PrivacyChoice choice, bool isAllowed,
                              std::function<void(bool hasAnswered)> whenDone);
  PrivacyStatus Status(PrivacyChoice choice) const;

  std::array<PrivacyStatus, size_t(PrivacyChoice::Count)> _status{};
};

class PrivacySettingButton : public SettingToggle {
 protected:
  explicit PrivacySettingButton(PrivacyChoice choice) : _choice(choice) {}

 private:
  void OnEnabled() override;
  bool Load() const override { return PrivacySettings::Instance().Allows(_choice); }
  void Save(bool isOn) override { PrivacySettings::Instance().Choose(_choice, isOn); }

  const PrivacyChoice _choice;
};

class HelpshiftPrivacySettingButton : public PrivacySettingButton {
 public:
  HelpshiftPrivacySettingButton() : PrivacySettingButton(PrivacyChoice::Support) {}
};

class TapjoyPrivacySettingButton : public PrivacySettingButton {
 public:
  TapjoyPrivacySettingButton() : PrivacySettingButton(PrivacyChoice::Advertising) {}
};

}  // namespace Zal

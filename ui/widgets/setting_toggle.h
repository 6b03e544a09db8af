// A switch for something that the game remembers: it shows what is stored, and stores what the player
// chooses. Each setting is a small class; ToggleMetricSystem is the one to copy.
#pragma once
#include "engine/interface/toggle.h"

namespace Zal {

class SettingToggle : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 protected:
  virtual bool Load() const = 0;
  virtual void Save(bool isOn) = 0;
  // Shows what is stored now.
  void Refresh() { _toggle->SetIsOnSilently(Load()); }

  void OnEnabled() override;

 private:
  Engine::Ref<Engine::Toggle> _toggle;
};

// Kilometres, or miles.
class ToggleMetricSystem : public SettingToggle {
 public:
  static constexpr std::string_view METRIC_SYSTEM_ON = "MetricSystemOn";

 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

// Whether the game makes sounds.
class ToggleSoundSetting : public SettingToggle {
 private:
  void OnEnabled() override;
  bool Load() const override;
  void Save(bool isOn) override;
};

// Whether it plays music.
class ToggleMusicSetting : public SettingToggle {
 private:
  void OnEnabled() override;
  bool Load() const override;
  void Save(bool isOn) override;
};

}  // namespace Zal

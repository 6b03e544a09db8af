// Shows the level that the player has reached, and what it brings him in the dart game: two values, which count
// up one after the other. When he goes on, EventDelegate::PlayerLevelUpFlowEnded tells that he may see what else
// the level brings. ExperienceGiverAnimController opens it.
#pragma once
#include "content/audio/audio_event.h"
#include "fx/interface/confetti.h"
#include "fx/interface/light_rays.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"

namespace Zal {

struct LevelUpTallyScreenData {
  template <class T>
  struct PairData {
    T IncrementData{}, CurrentData{};  // what the level adds, and what there was before
  };

  int32_t NewLevel = 0;
  PairData<int32_t> Dna;    // the most that a drone brings back
  PairData<int32_t> Darts;  // of one dart
};

// One of the values.
class LevelUpStat : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(std::string_view nameKey, const LevelUpTallyScreenData::PairData<int32_t>& data);
  bool HasGain() const { return _data.IncrementData > 0; }
  // Ends when the gain has been added.
  Engine::Routine CountUp();

 private:
  Ref<Text> _title;
  Ref<Text> _current;
  Ref<Text> _increment;
  LevelUpTallyScreenData::PairData<int32_t> _data;
};

class LevelUpTallyScreenController : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "LevelUp";
  static constexpr Key<LevelUpTallyScreenData> LEVEL_UP_DATA = "LevelUpData";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Engine::Routine CountAll();
  void OnClick();
  Engine::Routine Leave();

  Ref<LightRays> _light;
  Ref<Confetti> _confetti;
  Ref<Text> _title;
  Ref<Text> _playerLevel;
  std::vector<Ref<LevelUpStat>> _stats;
  Ref<Button> _continueButton;
  Engine::Ptr<AudioEvent> _introSound, _statSound, _outroSound;  // may be none
  InputBlock _topBar, _wait;
};

}  // namespace Zal

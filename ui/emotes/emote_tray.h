// From where the player sends emotes in a battle: a button that opens the tray, the tray with the pictures of his deck and
// the words that everybody has, and a button that mutes emotes, for this account and from then on.
#pragma once
#include "data/records/social/emote_data.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/pointer_trigger.h"
#include "engine/interface/text.h"
#include "ui/shell/open_panel.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// One emote. A tap sends it.
class EmoteTraySlot : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Place(Engine::Vector2 place, Engine::Vector2 size);
  // None hides the slot.
  void AssignEmote(const Engine::Ptr<EmoteData>& emote);

 private:
  void OnEnabled() override;
  void Send() const;

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Button> _emoteButton;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<PreviewImageLoader> _emoteImage;
  Engine::Ref<Engine::Text> _emoteText;
  Engine::Ref<Engine::GradientImage> _cooldownFill;
  Engine::Ptr<EmoteData> _emote;
};

class EmoteTrayContainer : public Engine::Component {
 public:
  static constexpr const char* DEFAULT_EMOTE_TRAY_GUID = "b77208814e3fb724198c16ef307358cd";
  static constexpr const char* RAID_EMOTE_TRAY_GUID = "452b82afa228cec45bb4cc00763792a8";
  static constexpr float WIDTH = 1000, HEIGHT = 676;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetShown(bool isShown);

 private:
  void OnFirstFrame() override;

  Engine::Ref<Engine::GradientImage> _ground;
  std::vector<Engine::Ref<EmoteTraySlot>> _pictures, _words;
};

class EmoteTrayBattleDisplay : public Engine::Component {
 public:
  // With the account's number: 1 when it has muted emotes.
  static constexpr const char* MUTE_PREFS = "mute_emote_id_";
  static constexpr float ABOVE_CHOICES = 720;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // How far the buttons' middle is from the lower edge. The tray opens over them.
  void PutAt(float height);
  static constexpr float TopOfTray(float height) {
    return height + SIDE / 2 + 20 + EmoteTrayContainer::HEIGHT;
  }

 private:
  static constexpr float SIDE = 112;  // of the button

  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnDisabled() override;
  void ShowButton();
  void SetTrayShown(bool isShown);
  void SetMuted(bool isMuted);
  void Refresh();

  Engine::Ref<Engine::Image> _hidePanel;  // behind the tray: a tap closes it
  Engine::Ref<Engine::PointerTrigger> _hideTrigger;
  Engine::Ref<EmoteTrayContainer> _emoteTray;
  Engine::Ref<Engine::Button> _emoteDisplayButton, _emoteMuteButton;
  Engine::Ref<Engine::Image> _chatIcon;
  bool _isRateLimited = false, _isEmoteMuted = false, _firstEmoteSent = false;
  bool _isOffered = false;      // as the battle has it
  bool _isAbilityHeld = false;  // whose description lies there
  OpenPanel _open;
};

}  // namespace Zal

// Tells about one mission of the player's alliance: what is to be done, and how much each member has done.
#pragma once
#include "engine/interface/slider.h"
#include "social/alliance_missions/tier_track.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class PopupGuildMission : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildMission";
  // By its place in the active tier of a track.
  static void Open(const std::string& trackKey, size_t place);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  static constexpr Key<std::string> TRACK_KEY = "track";
  static constexpr Key<int32_t> PLACE_KEY = "place";

  void Refresh();
  void ShowPicture(const GuildMission& mission);
  void ShowRewards(const GuildMission& mission);
  std::string Contributors(const GuildMission& mission) const;

  Ref<Text> _title;
  Ref<PreviewImageLoader> _picture;
  Ref<Text> _description;
  Ref<Engine::Slider> _guildBar;
  Ref<Text> _guildText;
  Ref<Engine::SceneObject> _rewards;  // until he has them
  Ref<Text> _contributors;
  Ref<Button> _goToButton;  // where the mission is done, for some
  Ref<Button> _closeButton;

  std::string _track;
  Ptr<ObjectiveItem> _objective;
  std::optional<std::string> _shownReward;
  size_t _place = 0;
};

}  // namespace Zal

// One place of a ranking: a player, or an alliance. A tap leads to his profile.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "social/alliance/guild_icon.h"
#include "social/leaderboards/leaderboard.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class LeaderboardRow : public Engine::Component {
 public:
  static constexpr float HEIGHT = 124;

  struct Entry {
    int64_t Id = 0;
    bool IsGuild = false;
    LeaderboardEntry Standing;
    std::string ScoreSymbol;               // before the score
    std::optional<AssetIdentifier> Medal;  // in its place
    std::string Name;                      // empty until it is known
    std::string Line;                      // of a player his alliance, of an alliance how many are in it
    int64_t IconId = 0;
    std::string Battles;    // won and lost in the elite arena, or empty
    bool HasEnded = false;  // an alliance that is there no more
    bool IsElite = false;
    bool IsOwn = false;
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Entry& entry, std::function<void()> onTap);
  // Whoever owns the row shows the same place anew.
  std::function<void()> Fill;

 private:
  void OnEnabled() override;
  void ShowScore(const Entry& entry);

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Button> _rowButton;
  Engine::Ref<Engine::Text> _rank;
  Engine::Ref<PreviewImageLoader> _picture, _medal;
  Engine::Ref<GuildIcon> _icon;
  Engine::Ref<Engine::Text> _name, _line, _score, _change;
  std::optional<AssetIdentifier> _shownMedal;
  std::function<void()> _onTap;
};

}  // namespace Zal

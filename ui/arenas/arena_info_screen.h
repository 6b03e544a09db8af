// The ladder of arenas, the highest on top: what each asks for, and whose DNA its incubators hold. It opens at the
// player's arena, over the main menu: GameStateController::GoToArenaInfo(false).
#pragma once
#include "data/records/forward.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/recycling_list.h"
#include "engine/interface/text.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/images/arena_stars.h"
#include "ui/widgets/previews/bookmark_icon.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// One arena.
class ArenaInfoPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const ArenaStaticData& arena, const ArenaStaticData* playersArena);

 private:
  static void Explain(const ArenaStaticData& arena);
  void ShowCreatures(const ArenaStaticData& arena);
  void PlaceCreatures(size_t count);

  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<PreviewImageLoader> _arenaIcon;
  Engine::Ref<Engine::Text> _arenaName, _requirement, _hereText;
  Engine::Ref<ArenaStars> _stars;
  std::vector<Engine::Ref<PreviewImageLoader>> _creaturePictures;
  std::vector<Engine::Ref<BookmarkIcon>> _bookmarks;  // beside them
};

class ArenaInfoScreen : public Engine::Component, public Engine::RecyclingListSource {
 public:
  static constexpr const char* SCENE = "ArenaInfo";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int32_t GetItemCount() override { return static_cast<int32_t>(_ladder.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  void OnEnabled() override;
  void ShowLadder();
  void ShowRank();
  void ScrollToPlayersArena();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _title, _trophiesText;
  Engine::Ref<Engine::Button> _infoButton, _leaderboardButton, _closeButton;
  Engine::Ref<Engine::RecyclingList> _arenas;

  std::vector<Engine::Ptr<ArenaStaticData>> _ladder;
  Engine::Ptr<ArenaStaticData> _playersArena;  // none before the first
};

}  // namespace Zal

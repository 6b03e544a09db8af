// What somebody in a battle says: a picture or a few words, with his name and badge, in a bubble that goes by itself.
// Each side has a column of them. When there are too many, a new one takes the place of the oldest if that is the same
// player's.
#pragma once
#include <deque>

#include "data/records/social/emote_data.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class EmoteBase : public Engine::Component {
 public:
  static constexpr float WIDTH = 400, HEIGHT = 176, NAME_HEIGHT = 44;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int64_t OwnerId() const { return _ownerId; }
  void ForceRemove();

 protected:
  // Shows the name, and begins to count the time.
  void Appear(int64_t ownerId, const Engine::Colour& colour);

 private:
  bool IsMine() const;
  Engine::Routine ShowAndGo();

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<PreviewImageLoader> _playerIcon;
  Engine::Ref<Engine::Text> _playerName;
  int64_t _ownerId = 0;
};

class ImageEmote : public EmoteBase {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetEmote(int64_t ownerId, const EmoteData& emote);

 private:
  Engine::Ref<PreviewImageLoader> _picture;
};

class MessageEmote : public EmoteBase {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetEmote(int64_t ownerId, const EmoteData& emote);

 protected:
  void Say(const std::string& text) { _emoteText->SetText(text); }

 private:
  Engine::Ref<Engine::Text> _emoteText;
};

// What the game says of a player.
class BattleSystemMessageBubble : public MessageEmote {
 public:
  void SetupMessageBubble(int64_t ownerId, const std::string& message);
};

// The bubbles of one side.
class BubbleColumn : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_column", _column, Engine::OnSameObject{}); }
  void ArrangeTemplate() override;

  template <class Bubble>
  Bubble& Add(const Engine::Template<Bubble>& bubble, int64_t ownerId, size_t most) {
    MakeRoom(ownerId, most);
    Bubble& added = Engine::Instantiate(bubble, &Owner());
    _shown.push_back(Engine::Ref<EmoteBase>(added));
    return added;
  }

 private:
  void MakeRoom(int64_t ownerId, size_t most);

  Engine::Ref<Engine::VerticalLayoutGroup> _column;
  std::deque<Engine::Ref<EmoteBase>> _shown;  // the oldest first; some may be gone
};

}  // namespace Zal

// A chapter of the campaign with all its difficulties: what it is called, how far the player is, and what has just
// changed. Whoever shows it says what a tap does, which is mostly ChooseChapter.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/routine.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ChapterRow : public Engine::Component {
 public:
  static constexpr float WIDTH = 880, HEIGHT = 214;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // At its easiest. The heading stands above the row, where a course begins; else it is empty.
  void Show(const std::string& chapterGuid, const std::string& heading = {});
  // Stands in its corner, until the row shows something else.
  void Say(const std::string& hint) { _news->SetText(hint); }
  const std::string& ChapterGuid() const { return _chapterGuid; }
  // Says what has changed, and swells.
  Engine::Routine PlayAnim(std::string news);

  std::function<void()> WhenTapped;
  bool MarksChosen = true;  // among others, the one whose map is open

 private:
  void OnEnabled() override;
  // "★☆☆ Seasoned 3/8"
  std::string DescribeProgress() const;

  Engine::Ref<Engine::Text> _heading;
  Engine::Ref<Engine::Button> _chapterButton;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _name, _description, _progress, _news;
  Engine::Ref<CallToActionNotification> _badge;
  std::string _chapterGuid;
};

// What a player does who taps a chapter: its map opens, or he reads what opens it.
void ChooseChapter(const std::string& chapterGuid);

}  // namespace Zal

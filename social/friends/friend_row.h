// One line of the friends' page: somebody, or the heading of those below it, which folds them. A tap on somebody leads to his
// profile.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "social/friends/people.h"
#include "social/presence/presence_status.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class FriendRow : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Person& person);
  void ShowHeading(const std::string& text, bool isOpen, std::function<void()> fold);
  // What changes by itself, such as the time that is left to answer.
  void ShowState();

 private:
  void OnEnabled() override;
  // Milliseconds until a request is forgotten; 0 for others.
  int64_t TimeToAnswer() const;
  // In the season; 0 for who isn't among its best, and for requests.
  int32_t RankInSeason() const;
  void Tap();
  void Agree();
  void Decline();
  // A second tap would be refused: the list that follows the answer shows what came of the first.
  void HoldAnswers();

  Engine::Ref<Engine::Button> _rowButton;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Image> _medal;  // for the best ones of the season
  Engine::Ref<Engine::Text> _name, _relation, _heading;
  Engine::Ref<Engine::Button> _agreeButton, _declineButton, _fightButton;
  Person _person;
  std::function<void()> _fold;  // none for a person
};

}  // namespace Zal

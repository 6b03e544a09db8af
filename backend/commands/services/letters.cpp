// What players write to one another. It lies in the same mailbox as the server's mails, but the game's own list leaves it out:
// such mails hold rewards and links, which nobody but the server may send.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/bounds.h"
#include "backend/framework/login.h"
#include "backend/names/forbidden_words.h"
#include "backend/player/friendships.h"
#include "backend/player/mailbox.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr int64_t MOST_LETTERS = 50;  // in a mailbox; a new one takes the place of the oldest
// The length limit is 4096, for content, reference and folder together.
constexpr size_t REMEMBERED_LETTERS = 100, LONGEST_LETTER = 4 << 10;

struct SentLetters {
  static constexpr const char* KIND = "sent letters";
  void Describe(Engine::Fields& fields) { fields("latest", Latest); }
  // Answers whether it is new.
  bool Take(const std::string& reference) {
    // A repeat leaves the list as it is and doesn't move its reference to the end. Beyond 100 the
    // oldest reference goes, so a letter repeated after 100 newer ones would count as new again.
    if (Engine::Contains(Latest, reference)) return false;
    Latest.push_back(reference);
    if (Latest.size() > REMEMBERED_LETTERS) Latest.erase(Latest.begin());
    return true;
  }
  std::vector<std::string> Latest;
};

// What is left of a request once it has passed the checks, so that one letter can go to several
// receivers.
struct Letter {
  int64_t From, Priority, Expires;  // 0: as long as other mails
  GameServerMap Content;
  std::string Folder;
};

// None when it has come before.
template <class Request>
std::optional<Letter> Take(Session& session, const Request& request) {
  const std::string folder = request.Folder.value_or("");
  // A sum of exactly 4096 still passes.
  if (SizeOf(request.Content) + request.RefId().size() + folder.size() > LONGEST_LETTER)
    throw BadRequest("The letter is too long.");
  if (HasForbiddenWord(request.Content.ToString())) throw BadRequest("Nobody may write that.");
  // Comes after the checks, so that a refused letter doesn't use up its reference. From here on
  // the letter counts as sent, even if no receiver is found for it later.
  if (!session.Player->Get<SentLetters>().Take(request.Id() + " " + request.RefId())) return std::nullopt;
  int64_t expires = request.DateExpires;
  // The earlier of the two dates wins, and 0 stands for no date. 500 and 300 give 300, 0 and 300
  // give 300, 500 and 0 give 500.
  if (request.DateDies != 0) expires = expires == 0 ? request.DateDies : std::min(expires, request.DateDies);
  return Letter{session.Player->Id, request.Priority, expires, request.Content, folder};
}

void Deliver(Account& to, const Letter& letter) {
  auto& mails = to.Get<Mailbox>().Mails;
  // A sender other than 0 marks a letter. The server's mails have 0, so they neither count towards
  // the limit nor get removed for it.
  const auto isLetter = [](const auto& mail) { return mail->FromId != 0; };
  // Room is made before the new letter comes in: with 50 there, the first one goes and the number
  // stays at 50. The search can't fail here, as the count has just found letters.
  if (std::ranges::count_if(mails, isLetter) >= MOST_LETTERS)
    mails.erase(std::ranges::find_if(mails, isLetter));
  SendMail(to, letter.Content);
  // Relies on SendMail putting the new mail at the end. Without the sender set below, the letter
  // would pass for one of the server's mails.
  InGameMessage& mail = *mails.back();
  mail.FromId = letter.From;
  mail.Priority = letter.Priority;
  mail.Folder = letter.Folder;
  // Without a date of its own the letter keeps the one it got from SendMail.
  if (letter.Expires != 0) mail.DateExpires = letter.Expires;
}

// Nobody reads what children write, and they read nothing of others.
void DeliverTo(Session& session, int64_t account, const Letter& letter) {
  const auto to = session.World->FindAccount(account);
  // An unknown account or a child on either side drops the letter without an error, so the sender
  // isn't told.
  if (to && !IsChild(*to) && !IsChild(*session.Player)) Deliver(*to, letter);
}

void TellLetters(Session& session, const InGameMessagesGetRequest& request,
                 InGameMessagesGetResponse& answer) {
  const int64_t now = session.World->Clock.Time();
  for (const auto& mail : session.Player->Get<Mailbox>().Mails) {
    // Without a folder in the request each mail is compared with its own folder, which fits
    // always. A mail that expires at this very moment is left out.
    if (mail->DateExpires > now && mail->Folder == request.Folder.value_or(mail->Folder))
      answer.Messages.push_back(mail);
  }
  // Keeps the last ones in the mailbox's order: of 5 mails with a maximum of 2 the first 3 go. The
  // clamp turns a negative maximum into 0 and a too large one into all there are, so the erase
  // stays within the list.
  const auto count = std::clamp<int64_t>(request.NumMax, 0, std::ssize(answer.Messages));
  answer.Messages.erase(answer.Messages.begin(), answer.Messages.end() - count);
  answer.NumMessages = static_cast<int32_t>(count);
}

}  // namespace

const Area LETTERS([](CommandTable& commands) {
  commands.Add<InGameMessagesGetRequest>(&TellLetters);
  commands.Add<InGameMessagesSendRequest>(
      [](Session& session, const InGameMessagesSendRequest& request, InGameMessagesSendResponse&) {
        if (const auto letter = Take(session, request)) DeliverTo(session, request.TargetId, *letter);
      });
  commands.Add<InGameMessagesSendSelfRequest>(
      [](Session& session, const InGameMessagesSendSelfRequest& request, InGameMessagesSendSelfResponse&) {
        // Goes past DeliverTo and its question about children, so a child can leave letters for
        // itself.
        if (const auto letter = Take(session, request)) Deliver(*session.Player, *letter);
      });
  commands.Add<InGameMessagesSendFriendsRequest>([](Session& session,
                                                    const InGameMessagesSendFriendsRequest& request,
                                                    InGameMessagesSendFriendsResponse&) {
    // Taken once for all friends. Taken once for each, the letter would be held for a repeat from
    // the second friend on.
    const auto letter = Take(session, request);
    if (!letter) return;
    for (const Friendship& friendship : session.Player->Get<Friendships>().All) {
      // An entry in the list isn't enough, AreFriends has the last word. DeliverTo still leaves
      // out children.
      if (AreFriends(*session.Player, friendship.Account)) DeliverTo(session, friendship.Account, *letter);
    }
  });
});

}  // namespace Backend

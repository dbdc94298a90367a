// Whatever comes over the wire, the game goes on.
#include <random>

#include "engine/net/Http.h"
#include "online/ServerKeys.h"
#include "online/messages/AccountMessages.h"
#include "online/messages/RankMessages.h"
#include "online/messages/ShopMessages.h"
#include "tests/online/OnlineStage.h"

using namespace game;

namespace {

// The same changes for the same seed.
std::string Mutate(std::string text, std::mt19937& random) {
  // Pieces that upset a parser: brackets and quotes without a partner, half an escape, numbers too
  // large for a double or for 64 bits, a byte that UTF-8 never has, and half a surrogate pair
  // written as UTF-8.
  const char* const pieces[] = {"\"",
                                "{",
                                "}",
                                "[",
                                "]",
                                ",",
                                ":",
                                "\\",
                                "\\u00",
                                "null",
                                "-1",
                                "1e999",
                                "99999999999999999999",
                                "\"data\":",
                                "{\"code\":200}",
                                "\xff",
                                "\xed\xa0\x80"};
  // One to four changes. It stops at an empty text, as the size is divided by below.
  for (uint32_t left = random() % 4 + 1; left > 0 && !text.empty(); --left) {
    // The length is 0 to 19 and may reach past the end; erase and substr then take what is there.
    const size_t at = random() % text.size(), length = random() % 20;
    switch (random() % 5) {
      case 0:
        text[at] = static_cast<char>(random());
        break;
      case 1:
        text.erase(at, length);
        break;
      case 2:
        text.insert(at, pieces[random() % std::size(pieces)]);
        break;
      case 3:
        // Doubles a slice somewhere else, which can give repeated keys or nested parts.
        text.insert(random() % text.size(), text.substr(at, length));
        break;
      default:
        // Cuts the text off, as when a connection ends early.
        text.resize(at);
    }
  }
  return text;
}

// An answer with something in every list.
template <class T>
std::string Full() {
  T answer;
  answer.code = 200;
  // Each line compiles to something only for answers that have such a member, so one function
  // serves all types. Two elements in each list give the changes something to hit inside the
  // items, and not just an empty pair of brackets.
  if constexpr (requires { answer.data.entries; }) answer.data.entries.emplace(2);
  if constexpr (requires { answer.data->story; }) answer.data.emplace().story.resize(2);
  if constexpr (requires { answer.data.item_list; }) answer.data.item_list.resize(2);
  if constexpr (requires { answer.data.resize(2); }) answer.data.resize(2);
  if constexpr (requires { answer.data->size(); }) answer.data.emplace(2);
  return ToJson(answer);
}

// Hides the type of the answer behind a plain function pointer, so that readers for different
// messages fit into one array.
struct Reader {
  std::string answer;
  void (*read)(const std::string& text);
};
template <class T>
Reader ReaderOf() {
  // It may capture nothing, or it wouldn't convert to the function pointer.
  return {Full<T>(), [](const std::string& text) {
            T answer;
            // The outcome isn't looked at: a changed text may be read or refused, as long as the
            // call comes back.
            ServerManager::ReadAnswer(text, true, &answer, TypeOf<T>());
          }};
}

}  // namespace

TEST(MutatedAnswers, AreReadOrRefused) {
  TestHost host;
  const auto keys = ServerKeys::Load();
  const Reader readers[] = {ReaderOf<LoginRespond>(),
                            ReaderOf<UpdateBindInfoRespond>(),
                            ReaderOf<ChangeNameRespond>(),
                            ReaderOf<GetLatestVersionRespond>(),
                            ReaderOf<ExchangeCodeRespond>(),
                            ReaderOf<ChallengeConfigDataResponse>(),
                            ReaderOf<GetGlobalRankDataRespond>(),
                            ReaderOf<GetPlayerAllRankDataRespond>(),
                            ReaderOf<GlobalDataResponse>(),
                            ReaderOf<ShopPackageConfigGetResponse>(),
                            ReaderOf<TurnTableDataGetResponse>()};
  // A fixed seed, so a round that fails will fail again.
  std::mt19937 random(1);
  for (int i = 0; i < 3000; ++i) {
    const Reader& reader = readers[random() % std::size(readers)];
    reader.read(Mutate(reader.answer, random));
    // Here the encrypted text is changed, so the decryption meets broken input first, and the
    // reader gets whatever comes out of it.
    reader.read(keys->DecryptAES(Mutate(keys->EncryptAES(reader.answer), random)));
  }
}

TEST(MutatedAnswers, LeaveThePlayerWithAMailbox) {
  OnlineStage host;
  const EmailGetResponse::Data mail{.context = R"([{"English":"How are you?"},{},{"Chinese":"你好吗"}])",
                                    .id = 7,
                                    .item_list = {{1, 1002}},
                                    .sender = R"([{"English":"Ann"}])",
                                    .subject = R"([{"English":"Hello"}])"};
  // The same mail twice, so that even an unchanged answer has a repeated id.
  const std::string answer = ToJson(EmailGetResponse{.code = 200, .data = std::vector{mail, mail}});
  std::mt19937 random(2);
  // Every request gets a freshly changed list of mails, including those that ask for something
  // else, such as Read.
  Http::Serve([&](const HttpRequest&) { return HttpAnswer{.status = 200, .body = Mutate(answer, random)}; });
  auto& mails = EmailManager::Instance();
  for (int i = 0; i < 1000; ++i) {
    // Neither call is awaited: requests overlap from round to round, and answers meet a box that
    // has changed meanwhile.
    mails.GetAllEmail();
    mails.Read(7);
    host.Step();
    // Goes one place past the end on purpose, and so also asks an empty box.
    for (int j = 0; j <= mails.GetEmailsCount(); ++j) mails.SeekEmail(j);
  }
  while (host.Logged("Email English Content is empty")) {
  }
}

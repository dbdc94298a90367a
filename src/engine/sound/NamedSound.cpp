/*
 * Makes a four-note mallet melody out of a name's hash.
 */
#include "engine/sound/NamedSound.h"

namespace engine {

SoundDescription SoundFromName(std::string_view name) {
  constexpr const char* kNotes[] = {"C5 ", "D5 ", "E5 ", "G5 ", "A5 "};
  std::string melody;
  size_t draw = std::hash<std::string_view>()(name);
  // Takes the hash's lowest base-5 digits in turn: 7 would give E5 D5 C5 C5.
  for (int i = 0; i < 4; ++i, draw /= std::size(kNotes)) melody += kNotes[draw % std::size(kNotes)];
  return {
      .volume = 0.25f, .beat = 0.09f, .tones = {{.wave = Wave::Mallet, .release = 0.2f, .notes = melody}}};
}

}  // namespace engine

#pragma once

class Puppeteer;

namespace ui {

// The moments that clips name sound like the file of the same name.
void PlaySoundsOf(Puppeteer& moves);

}  // namespace ui

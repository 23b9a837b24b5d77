/*
 * Types into a text field with SDL events and checks its text, its focus and the changes it
 * reports. The world joins a field, a label and a cursor with an input object; each helper hands
 * over an event and runs a frame, in which the field deals with it. A click on the field has to
 * come first, since without the focus typed text is ignored.
 */
#include "PointerWorld.h"
#include "engine/input/Input.h"
#include "engine/interface/controls/InputField.h"

#include <SDL2/SDL.h>

using namespace engine;

namespace {

struct TypingWorld : PointerWorld {
    TypingWorld() : Field(Add<InputField>(*Root, {300, 50})) {
        Field->Owner().Add<Image>();
        const Ref<Label> label = Add<Label>(*Field, {300, 50});
        label->SetFont(New<Font>());
        label->SetAlignment(Alignment::Left);
        Field->SetParts(label, Add(*label, {2, 40}));
        // Keeps a pointer to this world, so the world must stay where it was built.
        Field->OnChanged.Add(Bind([this](const std::string& text) { Changes.push_back(text); }));
    }
    void Type(const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        std::strncpy(event.text.text, text, sizeof(event.text.text) - 1);
        Keys->Take(event);
        Frame();
    }
    void Press(SDL_Keycode key) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym.sym = key;
        Keys->Take(event);
        Frame();
    }
    /// A click of the real mouse, from the centre.
    void Click(int x, int y) {
        // Press and release get a frame each, as from a real hand.
        for (const uint32_t type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{.type = type};
            event.button.button = SDL_BUTTON_LEFT;
            // The screen is 1920 x 1080, and SDL counts y downwards, hence the minus.
            event.button.x = 960 + x;
            event.button.y = 540 - y;
            Keys->Take(event);
            Frame();
        }
    }

    // Declared before Field, so the input object exists by the time the field is created.
    Ptr<Input> Keys = New<Input>(*Window);
    Ref<InputField> Field;
    std::vector<std::string> Changes;
};

}  // namespace

TEST(InputField, TakesTheKeysWhileItHasTheFocus) {
    TypingWorld world;
    world.Type("x");
    EXPECT_EQ(world.Field->Text(), "");
    world.Click(0, 0);
    EXPECT_TRUE(world.Field->HasFocus());
    world.Type("12a");
    // One event with three characters is reported as three changes, one for each character.
    EXPECT_EQ(world.Changes, (std::vector<std::string>{"1", "12", "12a"}));
    world.Press(SDLK_n);
    EXPECT_FALSE(world.Keys->KeyDown(Key::N)) << "letters belong to the text";
    world.Click(0, 400);
    EXPECT_FALSE(world.Field->HasFocus());
    world.Press(SDLK_n);
    EXPECT_TRUE(world.Keys->KeyDown(Key::N));
    world.Type("y");
    EXPECT_EQ(world.Field->Text(), "12a");
}

TEST(InputField, EditsWholeCharacters) {
    TypingWorld world;
    world.Field->SetText("a<b>\u00e9\U0001F469\u200D\U0001F680");
    // The field reaches 150 to each side, so this is still inside it and right of the text, which
    // puts the cursor at the end.
    world.Click(140, 0);  // behind the end
    world.Press(SDLK_BACKSPACE);
    EXPECT_EQ(world.Field->Text(), "a<b>\u00e9") << "an emoji of three parts goes as one, tags are text";
    world.Press(SDLK_LEFT);
    world.Type("x");
    EXPECT_EQ(world.Field->Text(), "a<b>x\u00e9");
    world.Press(SDLK_HOME);
    // Delete takes the "a" behind the cursor. The Backspace after it stands at the very beginning
    // and has nothing to remove.
    world.Press(SDLK_DELETE);
    world.Press(SDLK_BACKSPACE);
    EXPECT_EQ(world.Field->Text(), "<b>x\u00e9");
    world.Press(SDLK_END);
    world.Type("!");
    EXPECT_EQ(world.Field->Text(), "<b>x\u00e9!");
    // Backspace, "x", Delete and "!" make four. SetText and the Backspace without effect are not
    // reported.
    EXPECT_EQ(world.Changes.size(), 4u);
    world.Press(SDLK_RETURN);
    EXPECT_FALSE(world.Field->HasFocus());
}

TEST(InputField, LetsItsHandlerCorrectWhatWasTyped) {
    TypingWorld world;
    // Runs after the handler that records the changes, so the record shows the text before its
    // correction. "1a" is cut back to "1" before the "2" arrives, which makes "12" and not "1a2".
    // SetText reports nothing, so the handler doesn't call itself.
    world.Field->OnChanged.Add(Bind([&](const std::string& text) {
        std::string digits;
        std::ranges::copy_if(text, std::back_inserter(digits), [](char c) { return c >= '0' && c <= '9'; });
        world.Field->SetText(digits);
    }));
    world.Click(0, 0);
    world.Type("1a2");
    EXPECT_EQ(world.Field->Text(), "12");
    EXPECT_EQ(world.Changes, (std::vector<std::string>{"1", "1a", "12"}));
}

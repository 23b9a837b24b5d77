namespace game {

/// Beside a label: a text that is too long for its rectangle, in whatever language, gets smaller letters.
class ShrinksToFit final : public Component {
public:
    void OnWake() override {
        _label = Owner().Get<Label>();
        _size = _label->Size();
    }

    void OnLateUpdate() override {
        const Vector2 room = RectOf(Owner())->Size();
        if (_label->Text() == _text && room == _room) return;
        _text = _label->Text();
        _room = room;
        constexpr float Step = 2;
        float size = _size;
        _label->SetSize(size);
        while (!Fits() && size > _leastSize) _label->SetSize(size = std::max(size - Step, _leastSize));
    }

private:
    bool Fits() const {
        if (_label->PreferredWidth() <= _room.X) return true;
        constexpr float Blank = 0.3f;  // above the first line and below the last one
        return _label->Wrap() && _label->PreferredHeight() <= _room.Y + _label->Size() * Blank &&
               _label->PreferredWidth() * ShareOfLongestWord() <= _room.X;
    }

    float ShareOfLongestWord() const {
        int letters = 0;
        int word = 0;
        int longest = 0;
        for (const char byte : _text) {
            const auto code = static_cast<uint8_t>(byte);
            constexpr uint8_t FarEast = 0xE3;  // there a line may end after any letter
            if (code >= FarEast) return 0;
            if ((code & 0xC0) == 0x80) continue;  // goes on with the letter before
            ++letters;
            word = byte == ' ' || byte == '\n' || byte == '-' ? 0 : word + 1;
            longest = std::max(longest, word);
        }
        return letters > 0 ? static_cast<float>(longest) / static_cast<float>(letters) : 0;
    }

    float _leastSize = 20;
    Ref<Label> _label;
    float _size = 0;  // that it was designed with
    std::string _text;
    Vector2 _room;

public:
    REFLECT(ShrinksToFit, _leastSize)
};

REGISTER_TYPE(ShrinksToFit);

}  // namespace game
